/*
 * Translates the sandbox's texts by looking up their English wording in one table. A caller passes
 * the English text with either a user or the number of a language; for a user, the language is
 * read from the stored settings first, and both ways end in the same search. A text is found
 * either as a whole or by its beginning, if the phrase ends with a gap for a name or number. What
 * isn't found comes back in English, so a new text works before it has a translation.
 */
#include "sandbox/lobby/wording.h"

#include <fmt/format.h>

#include <array>

#include "engine/data/json.h"
#include "sandbox/lobby/settings.h"

namespace sandbox {
namespace {

// By app::Language, from 1: EN, TC, SC, KO, JP. English may end with a gap, which takes any name or number.
using Phrase = std::array<const char*, 5>;

// The first column is both the key and the English answer, so changing a letter there cuts off the
// callers that still pass the old text. Each row needs its five columns, since a missing one would
// be a null pointer that Say turns into a string. Rows are tried from the top and the first match
// wins: a phrase with a gap at its end has to stand below a whole phrase that starts with the same
// words. Pictures are looked up like sentences, which is how "turbo.png" becomes "turbo-ko.png" in
// Korean.
constexpr Phrase kPhrases[] = {
    // --- Rankings
    {"Hold'em of the week", "每週德州", "每周德州", "주간 홀덤", "週間ホールデム"},
    {"Hold'em of the month", "每月德州", "每月德州", "월간 홀덤", "月間ホールデム"},
    {"Next week's hold'em", "下週德州", "下周德州", "다음 주 홀덤", "来週のホールデム"},
    {"Tournaments of the week", "每週錦標賽", "每周锦标赛", "주간 토너먼트", "週間トーナメント"},
    {"Tournaments of the month", "每月錦標賽", "每月锦标赛", "월간 토너먼트", "月間トーナメント"},
    {"Yesterday's tournaments", "昨日錦標賽", "昨日锦标赛", "어제의 토너먼트", "昨日のトーナメント"},
    {"Harbour Festival", "海港撲克節", "海港扑克节", "하버 페스티벌", "ハーバーフェスティバル"},
    {"Friday night hold'em", "週五夜德州", "周五夜德州", "금요일 밤 홀덤", "金曜夜のホールデム"},
    {"Omaha of the week", "每週奧馬哈", "每周奥马哈", "주간 오마하", "週間オマハ"},
    {"Omaha of the month", "每月奧馬哈", "每月奥马哈", "월간 오마하", "月間オマハ"},
    {"Weekly rake race", "每週抽水競賽", "每周抽水竞赛", "주간 레이크 레이스", "週間レーキレース"},
    {"Fish", "小魚", "小鱼", "피시", "フィッシュ"},
    {"Rookie", "菜鳥", "菜鸟", "루키", "ルーキー"},
    {"Novice", "新手", "新手", "노비스", "ノービス"},
    {"Expert", "高手", "高手", "엑스퍼트", "エキスパート"},
    {"Pro", "職業", "职业", "프로", "プロ"},
    {"Master", "大師", "大师", "마스터", "マスター"},
    {"Festival", "撲克節", "扑克节", "페스티벌", "フェスティバル"},
    {"Week of {}", "{} 當週", "{} 当周", "{} 주간", "{}の週"},
    {"2nd floor", "2 樓", "2 楼", "2층", "2階"},
    {"Two tables of hold'em every evening from six, a tournament on Saturdays, and tea for those who fold.",
     "每晚六點起開兩桌德州撲克，週六舉辦錦標賽，棄牌的人還有茶喝。",
     "每晚六点起开两桌德州扑克，周六举办锦标赛，弃牌的人还有茶喝。",
     "매일 저녁 6시부터 홀덤 테이블 두 개, 토요일에는 토너먼트, 폴드한 분께는 차 한 잔을 드립니다.",
     "毎晩6時からホールデム2卓、土曜日はトーナメント。フォールドした方にはお茶をどうぞ。"},
    // --- Gifts and notices
    {"Table {}", "{} 號桌", "{} 号桌", "테이블 {}", "テーブル {}"},
    {"Coupon {}", "兌換碼 {}", "兑换码 {}", "쿠폰 {}", "クーポン {}"},
    {"A seat at tonight's table, on the house.", "今晚的座位，由本店招待。", "今晚的座位，由本店招待。",
     "오늘 밤 테이블 좌석을 선물로 드립니다.", "今夜のテーブルの席をプレゼントします。"},
    {"Welcome to the card room! Take a seat wherever you like.", "歡迎來到牌室！請隨意入座。",
     "欢迎来到牌室！请随意入座。", "카드룸에 오신 것을 환영합니다! 원하는 자리에 앉으세요.",
     "カードルームへようこそ！お好きな席へどうぞ。"},
    {"House rules", "牌室規則", "牌室规则", "하우스 규칙", "ハウスルール"},
    {"Act in turn, keep your chat friendly, and leave a seat that you don't use. Whoever disturbs a game is "
     "asked to leave the table.",
     "請依序行動、友善交談，不使用的座位請讓出。干擾牌局的玩家會被請離牌桌。",
     "请依序行动、友善交谈，不使用的座位请让出。干扰牌局的玩家会被请离牌桌。",
     "차례대로 플레이하고, 대화는 친절하게, 쓰지 않는 자리는 비워 주세요. 게임을 방해하면 테이블에서 "
     "나가야 합니다.",
     "順番を守り、チャットは礼儀正しく、使わない席は空けてください。ゲームを妨げた方には退席していただきます"
     "。"},
    {"Tournament desk", "錦標賽櫃檯", "锦标赛柜台", "토너먼트 데스크", "トーナメント受付"},
    {"Sunday Special: 10,000,000 guaranteed", "週日特別賽：保底 1000萬", "周日特别赛：保底 1000万",
     "선데이 스페셜: 1000만 보장", "サンデースペシャル：1000万保証"},
    {"Late entry stays open for six levels. Tickets from this week's satellites are in your ticket box.",
     "延遲報名開放六個級別。本週衛星賽的門票在你的門票盒中。",
     "延迟报名开放六个级别。本周卫星赛的门票在你的门票盒中。",
     "레이트 등록은 6레벨까지 가능합니다. 이번 주 새틀라이트 티켓은 티켓함에 있습니다.",
     "レイト登録は6レベルまで可能です。今週のサテライトのチケットはチケットボックスにあります。"},
    {"New card decks in the shop", "商店有新牌組", "商店有新牌组", "상점에 새 카드 덱이 들어왔습니다",
     "ショップに新しいカードデッキが登場"},
    {"Violet, blue and brass backs have arrived. You can try the violet deck for a few hours: it is already "
     "in your inbox.",
     "紫色、藍色與黃銅色牌背已上架。紫色牌組可試用數小時，已放入你的收件匣。",
     "紫色、蓝色与黄铜色牌背已上架。紫色牌组可试用数小时，已放入你的收件箱。",
     "보라색, 파란색, 황동색 카드 뒷면이 나왔습니다. 보라색 덱은 몇 시간 동안 써 볼 수 있고, 이미 우편함에 "
     "있습니다.",
     "紫、青、真ちゅう色の裏面が加わりました。紫のデッキは数時間お試しいただけます。受信箱に届いています。"},
    // --- Tournaments
    {"{}: you finished in place {}.", "{}：你獲得第 {} 名。", "{}：你获得第 {} 名。",
     "{}: {}위로 마쳤습니다.", "{}：{}位でした。"},
    {"{}: you are in the final.", "{}：你晉級決賽。", "{}：你晋级决赛。", "{}: 결승에 진출했습니다.",
     "{}：決勝に進出しました。"},
    {"{}: you are out.", "{}：你已淘汰。", "{}：你已淘汰。", "{}: 탈락했습니다.", "{}：敗退しました。"},
    {"Play stops after level {}. The pool, and everybody who is still in, go on to the final.",
     "第 {} 級別後暫停。獎池與仍在場的玩家一起進入決賽。",
     "第 {} 级别后暂停。奖池与仍在场的玩家一起进入决赛。",
     "{}레벨 후에 멈춥니다. 상금과 남은 플레이어는 결승으로 이어집니다.",
     "レベル{}で終了します。賞金と残ったプレイヤーは決勝に進みます。"},
    {"Eight levels. Everybody who is still in then plays on in the final.",
     "共八個級別。仍在場的玩家進入決賽。", "共八个级别。仍在场的玩家进入决赛。",
     "8레벨 진행. 그때까지 남은 플레이어는 결승에 나갑니다.", "8レベル。残ったプレイヤーは決勝に進みます。"},
    {"For those who came through a first day, with the chips they had.", "通過首日賽的玩家帶著原有籌碼參賽。",
     "通过首日赛的玩家带着原有筹码参赛。", "첫날을 통과한 플레이어가 그때의 칩으로 참가합니다.",
     "初日を通過した方が、そのときのチップで参加します。"},
    {"10,000,000 guaranteed. Deep stacks, ten-minute levels.", "保底 1000萬。深籌碼，每級別十分鐘。",
     "保底 1000万。深筹码，每级别十分钟。", "1000만 보장. 딥 스택, 10분 레벨.",
     "1000万保証。ディープスタック、10分レベル。"},
    {"Quick levels, and a winner within the hour.", "升盲快，一小時內分出勝負。",
     "升盲快，一小时内分出胜负。", "빠른 레벨로 한 시간 안에 우승자가 나옵니다.",
     "レベルが速く、1時間以内に優勝者が決まります。"},
    {"Free to enter, with 100,000 poker chips to win.", "免費參加，獎勵為 100,000 撲克籌碼。",
     "免费参加，奖励为 100,000 扑克筹码。", "무료 참가, 상금은 포커칩 100,000개입니다.",
     "参加無料、賞品はポーカーチップ100,000枚です。"},
    {"An hour of late registration, and two re-entries.", "延遲報名一小時，可重新參賽兩次。",
     "延迟报名一小时，可重新参赛两次。", "레이트 등록 1시간, 재참가 2회.",
     "レイト登録は1時間、リエントリーは2回まで。"},
    {"Half of each bounty is paid at once, and half is added to yours.",
     "每份賞金一半立即發放，一半加到你的賞金上。", "每份赏金一半立即发放，一半加到你的赏金上。",
     "바운티의 절반은 바로 받고, 절반은 내 바운티에 더해집니다.",
     "バウンティの半分はすぐに支払われ、半分は自分のバウンティに加わります。"},
    {"Pot-limit Omaha at six-handed tables.", "六人桌底池限注奧馬哈。", "六人桌底池限注奥马哈。",
     "6인 테이블의 팟리밋 오마하.", "6人テーブルのポットリミット・オマハ。"},
    {"The week's largest pool. Satellites run every two hours.", "本週最大獎池。衛星賽每兩小時一場。",
     "本周最大奖池。卫星赛每两小时一场。", "이번 주 가장 큰 상금. 새틀라이트는 2시간마다 열립니다.",
     "今週最大の賞金。サテライトは2時間ごとに開催。"},
    {"Win a seat in the Weekend Major.", "贏得週末大賽的席位。", "赢得周末大赛的席位。",
     "위켄드 메이저 좌석을 얻으세요.", "週末メジャーの参加権を獲得しましょう。"},
    {"By ticket only.", "僅限持門票參加。", "仅限持门票参加。", "티켓으로만 참가할 수 있습니다.",
     "チケットでのみ参加できます。"},
    {"For holders of a Pub League pass.", "僅限持有酒吧聯賽通行證的玩家。", "仅限持有酒吧联赛通行证的玩家。",
     "펍 리그 입장권이 있어야 참가할 수 있습니다.", "パブリーグ入場券をお持ちの方が対象です。"},
    {"Free to enter.", "免費參加。", "免费参加。", "무료로 참가할 수 있습니다.", "参加無料です。"},
    {"Registration opens six hours before the start.", "開賽前六小時開放報名。", "开赛前六小时开放报名。",
     "시작 6시간 전부터 등록할 수 있습니다.", "開始6時間前から登録できます。"},
    {"Needs ten players to start.", "滿十人才會開賽。", "满十人才会开赛。", "10명이 모여야 시작합니다.",
     "10人そろうと始まります。"},
    // --- Tournaments' names. Clients find the ticket of the Pub League by its name, in whichever language.
    {"Nightly Special", "每晚特別賽", "每晚特别赛", "나이틀리 스페셜", "ナイトリースペシャル"},
    {"Hourly Turbo", "整點快速賽", "整点快速赛", "매시 터보", "毎時ターボ"},
    {"Chip Freeroll", "籌碼免費賽", "筹码免费赛", "칩 프리롤", "チップフリーロール"},
    {"Deep Stack", "深籌碼賽", "深筹码赛", "딥 스택", "ディープスタック"},
    {"Bounty Hunter", "賞金獵人", "赏金猎人", "바운티 헌터", "バウンティハンター"},
    {"Omaha Classic", "奧馬哈經典賽", "奥马哈经典赛", "오마하 클래식", "オマハクラシック"},
    {"Hyper Dash", "極速衝刺", "极速冲刺", "하이퍼 대시", "ハイパーダッシュ"},
    {"Weekend Major", "週末大賽", "周末大赛", "위켄드 메이저", "週末メジャー"},
    {"Major Satellite", "大賽衛星賽", "大赛卫星赛", "메이저 새틀라이트", "メジャーサテライト"},
    {"Champions' Cup", "冠軍盃", "冠军杯", "챔피언스 컵", "チャンピオンズカップ"},
    {"Pub League", "酒吧聯賽", "酒吧联赛", "펍 리그", "パブリーグ"},
    {"Welcome Freeroll", "迎新免費賽", "迎新免费赛", "웰컴 프리롤", "ウェルカムフリーロール"},
    {"High Roller", "豪客賽", "豪客赛", "하이 롤러", "ハイローラー"},
    {"Night Owl", "夜貓賽", "夜猫赛", "나이트 아울", "ナイトオウル"},
    {"Chip Turbo", "籌碼快速賽", "筹码快速赛", "칩 터보", "チップターボ"},
    {"Chip Omaha", "籌碼奧馬哈", "筹码奥马哈", "칩 오마하", "チップオマハ"},
    {"Chip Masters", "籌碼大師賽", "筹码大师赛", "칩 마스터스", "チップマスターズ"},
    {"Harbour Classic Day 1A", "海港經典賽 1A", "海港经典赛 1A", "하버 클래식 1A", "ハーバークラシック 1A"},
    {"Harbour Classic Day 1B", "海港經典賽 1B", "海港经典赛 1B", "하버 클래식 1B", "ハーバークラシック 1B"},
    {"Harbour Classic Final", "海港經典賽決賽", "海港经典赛决赛", "하버 클래식 결승",
     "ハーバークラシック決勝"},
    {"Six-Max", "六人桌", "六人桌", "6인 테이블", "6人テーブル"},
    {"Full Ring Turbo", "九人快速桌", "九人快速桌", "9인 터보", "9人ターボ"},
    {"Heads-Up Hyper", "單挑極速桌", "单挑极速桌", "헤즈업 하이퍼", "ヘッズアップハイパー"},
    {"Omaha Six-Max", "奧馬哈六人桌", "奥马哈六人桌", "오마하 6인", "オマハ6人"},
    {"Pebble Pick & Go", "卵石 選局即玩", "卵石 选局即玩", "페블 픽앤고", "ペブル ピック＆ゴー"},
    {"Copper Pick & Go", "紅銅 選局即玩", "红铜 选局即玩", "코퍼 픽앤고", "カッパー ピック＆ゴー"},
    {"Silver Pick & Go", "白銀 選局即玩", "白银 选局即玩", "실버 픽앤고", "シルバー ピック＆ゴー"},
    {"Gold Pick & Go", "黃金 選局即玩", "黄金 选局即玩", "골드 픽앤고", "ゴールド ピック＆ゴー"},
    {"Sapphire Pick & Go", "藍寶石 選局即玩", "蓝宝石 选局即玩", "사파이어 픽앤고",
     "サファイア ピック＆ゴー"},
    {"Diamond Pick & Go", "鑽石 選局即玩", "钻石 选局即玩", "다이아몬드 픽앤고", "ダイヤモンド ピック＆ゴー"},
    {"Quick Cup", "快速盃", "快速杯", "퀵 컵", "クイックカップ"},
    {"Quick Sit & Go", "快速坐滿即玩", "快速坐满即玩", "퀵 싯앤고", "クイックシット＆ゴー"},
    {"Classic Series", "經典系列賽", "经典系列赛", "클래식 시리즈", "クラシックシリーズ"},
    {"Turbo Series", "快速系列賽", "快速系列赛", "터보 시리즈", "ターボシリーズ"},
    // --- Tickets
    {"Nightly Special ticket", "每晚特別賽門票", "每晚特别赛门票", "나이틀리 스페셜 티켓",
     "ナイトリースペシャルチケット"},
    {"Weekend Major seat", "週末大賽席位", "周末大赛席位", "위켄드 메이저 좌석", "週末メジャー参加権"},
    {"Champions' Cup seat", "冠軍盃席位", "冠军杯席位", "챔피언스 컵 좌석", "チャンピオンズカップ参加権"},
    {"Pub League pass", "酒吧聯賽通行證", "酒吧联赛通行证", "펍 리그 입장권", "パブリーグ入場券"},
    {"Friday Bounty", "週五賞金賽", "周五赏金赛", "금요일 바운티", "金曜バウンティ"},
    {"Six-Max 10K", "六人賽 1萬", "六人赛 1万", "6인 1만", "6人戦 1万"},
    {"Sunday Satellite", "週日衛星賽", "周日卫星赛", "일요일 새틀라이트", "サンデーサテライト"},
    {"Chip Derby", "籌碼德比", "筹码德比", "칩 더비", "チップダービー"},
    {"Venue final", "場館決賽", "场馆决赛", "매장 결승", "店舗決勝"},
    {"Sunday ticket", "週日門票", "周日门票", "일요일 티켓", "サンデーチケット"},
    {"Pick & Go ticket", "選局即玩門票", "选局即玩门票", "픽앤고 티켓", "ピック＆ゴーチケット"},
    {"Chip Masters ticket", "籌碼大師賽門票", "筹码大师赛门票", "칩 마스터스 티켓",
     "チップマスターズチケット"},
    {"Harbour Festival pass", "海港撲克節通行證", "海港扑克节通行证", "하버 페스티벌 입장권",
     "ハーバーフェスティバル入場券"},
    {"Show this ticket at the entrance. It admits one player to all events of the day.",
     "請在入口出示此門票。一位玩家可參加當天所有賽事。", "请在入口出示此门票。一位玩家可参加当天所有赛事。",
     "입구에서 이 티켓을 보여 주세요. 한 명이 그날의 모든 이벤트에 참가할 수 있습니다.",
     "入口でこのチケットをご提示ください。1名が当日のすべてのイベントに参加できます。"},
    {"Sunday Special", "週日特別賽", "周日特别赛", "선데이 스페셜", "サンデースペシャル"},
    {"Video Freeroll", "影片免費賽", "视频免费赛", "영상 프리롤", "動画フリーロール"},
    {"Card room cap", "牌室帽", "牌室帽", "카드룸 모자", "カードルームのキャップ"},
    {"14 days of gold", "14 天金幣", "14 天金币", "14일간의 골드", "14日間のゴールド"},
    {"Champion's badge", "冠軍徽章", "冠军徽章", "챔피언 배지", "チャンピオンのバッジ"},
    {"Champion's frame", "冠軍頭像框", "冠军头像框", "챔피언 프레임", "チャンピオンのフレーム"},
    // --- Pictures with words on them
    {"sunday.png", "sunday-tc.png", "sunday-sc.png", "sunday-ko.png", "sunday-jp.png"},
    {"all-in.png", "all-in-tc.png", "all-in-sc.png", "all-in-ko.png", "all-in-jp.png"},
    {"turbo.png", "turbo-tc.png", "turbo-sc.png", "turbo-ko.png", "turbo-jp.png"},
    // --- News
    {"Every Sunday at 20:00, with satellites all week", "每週日 20:00，整週都有衛星賽",
     "每周日 20:00，整周都有卫星赛", "매주 일요일 20:00, 새틀라이트는 한 주 내내",
     "毎週日曜20時、サテライトは毎日開催"},
    {"The largest tournament of the week has a new guarantee.\n\nSatellites run every evening from 18:00. "
     "Whoever wins a ticket and can't play keeps it for another Sunday.\n\nBlinds go up every 10 minutes, "
     "late registration is open for 90 minutes, and the final table is recorded: you will find it under "
     "Videos the next day.",
     "本週最大的錦標賽提高了保底獎金。\n\n衛星賽每晚 18:00 "
     "開始。贏得門票卻無法參加的玩家，可留到下一個週日使用。\n\n盲注每 10 分鐘上升，延遲報名開放 90 "
     "分鐘，決賽桌全程錄影，隔天可在影片中觀看。",
     "本周最大的锦标赛提高了保底奖金。\n\n卫星赛每晚 18:00 "
     "开始。赢得门票却无法参加的玩家，可留到下一个周日使用。\n\n盲注每 10 分钟上升，延迟报名开放 90 "
     "分钟，决赛桌全程录影，隔天可在视频中观看。",
     "한 주의 가장 큰 토너먼트 보장 상금이 새로워졌습니다.\n\n새틀라이트는 매일 저녁 18:00부터 열립니다. "
     "티켓을 얻고도 참가하지 못하면 다른 일요일에 쓸 수 있습니다.\n\n블라인드는 10분마다 오르고 레이트 "
     "등록은 "
     "90분 동안 가능합니다. 파이널 테이블은 녹화되어 다음 날 영상에서 볼 수 있습니다.",
     "週最大のトーナメントの保証賞金が新しくなりました。\n\nサテライトは毎晩18時から。チケットを獲得して参加"
     "できな"
     "い場合は、別の日曜日に使えます。\n\nブラインドは10分ごとに上がり、レイト登録は90分間可能です。ファイナ"
     "ル"
     "テーブルは録画され、翌日に動画で見られます。"},
    {"To the tournaments", "前往錦標賽", "前往锦标赛", "토너먼트로", "トーナメントへ"},
    {"All-in or Fold has a new jackpot", "全下或棄牌有新彩池", "全下或弃牌有新彩池",
     "올인 오어 폴드의 새 잭팟", "オールイン・オア・フォールドに新ジャックポット"},
    {"Eight blinds, one choice, twice the pot", "八個大盲、一個選擇、雙倍彩池",
     "八个大盲、一个选择、双倍彩池", "8BB, 한 번의 선택, 두 배의 팟", "8BBの一発勝負、ポットは2倍"},
    {"From next week the jackpot of All-in or Fold grows twice as fast.\n\nIt is hit by a royal flush with "
     "both cards of your hand, and shared with everybody at the table.",
     "從下週起，全下或棄牌的彩池成長速度加倍。\n\n以兩張手牌組成皇家同花順即可擊中，並與同桌所有玩家分享。",
     "从下周起，全下或弃牌的彩池增长速度加倍。\n\n以两张手牌组成皇家同花顺即可击中，并与同桌所有玩家分享。",
     "다음 주부터 올인 오어 폴드의 잭팟이 두 배 빠르게 쌓입니다.\n\n손에 든 두 장으로 로열 플러시를 만들면 "
     "당첨되고, 같은 테이블의 모두와 나눕니다.",
     "来週からオールイン・オア・フォールドのジャックポットが2倍の速さで増えます。\n\n手札2枚を使ったロイヤル"
     "フラッ"
     "シュで当たり、同じテーブルの全員で分け合います。"},
    {"To the tables", "前往牌桌", "前往牌桌", "테이블로", "テーブルへ"},
    {"Harbour Festival: registration is open", "海港撲克節：開放報名", "海港扑克节：开放报名",
     "하버 페스티벌: 등록 시작", "ハーバーフェスティバル：受付開始"},
    {"Three days of live poker by the sea", "海邊三天的現場撲克", "海边三天的现场扑克",
     "바닷가에서 3일간의 라이브 포커", "海辺で3日間のライブポーカー"},
    {"The festival's main event has 400 seats. Tickets that you won online are valid at the "
     "entrance.\n\nPlayers who come by train find the hall five minutes from the station.",
     "主賽事共有 400 "
     "個席位。線上贏得的門票可於入口使用。\n\n搭火車前來的玩家，從車站步行五分鐘即可到達會場。",
     "主赛事共有 400 "
     "个席位。线上赢得的门票可于入口使用。\n\n搭火车前来的玩家，从车站步行五分钟即可到达会场。",
     "메인 이벤트는 400석입니다. 온라인에서 얻은 티켓은 입구에서 쓸 수 있습니다.\n\n기차로 오시면 역에서 5분 "
     "거리입니다.",
     "メインイベントは400席。オンラインで獲得したチケットは入口で使えます。\n\n会場は駅から徒歩5分です。"},
    {"To the live events", "前往現場賽事", "前往现场赛事", "라이브 이벤트로", "ライブイベントへ"},
    {"Maintenance is over", "維護已結束", "维护已结束", "점검이 끝났습니다", "メンテナンス終了"},
    {"Thank you for your patience", "感謝你的耐心等候", "感谢你的耐心等候", "기다려 주셔서 감사합니다",
     "お待ちいただきありがとうございました"},
    {"All tables are open again. Seats that were taken when the maintenance began have been paid back in "
     "full.",
     "所有牌桌已重新開放。維護開始時已入座的買入已全額退還。",
     "所有牌桌已重新开放。维护开始时已入座的买入已全额退还。",
     "모든 테이블이 다시 열렸습니다. 점검이 시작될 때 앉아 있던 자리의 바이인은 전액 환불되었습니다.",
     "すべてのテーブルを再開しました。メンテナンス開始時に着席していた方のバイインは全額返却済みです。"},
    {"New: replay final tables hand by hand", "全新：逐手重播決賽桌", "全新：逐手重播决赛桌",
     "새 기능: 파이널 테이블을 핸드별로 다시 보기", "新機能：ファイナルテーブルを1ハンドずつ再生"},
    {"With all hole cards and winning chances", "包含所有手牌與勝率", "包含所有手牌与胜率",
     "모든 홀 카드와 승률을 함께", "全員の手札と勝率つき"},
    {"Recorded final tables now show who held what. Choose one under Videos, and go through its hands at "
     "your "
     "own speed.",
     "錄製的決賽桌現在會顯示每位玩家的手牌。在影片中選擇一場，依自己的速度觀看每一手。",
     "录制的决赛桌现在会显示每位玩家的手牌。在视频中选择一场，按自己的速度观看每一手。",
     "녹화된 파이널 테이블에서 누가 무엇을 들고 있었는지 볼 수 있습니다. 영상에서 하나를 골라 원하는 속도로 "
     "살펴보세요.",
     "録画されたファイナルテーブルで全員の手札が見られます。動画から選び、自分のペースで1ハンドずつどうぞ。"},
    {"Read more", "閱讀更多", "阅读更多", "더 보기", "続きを読む"},
    {"The weekly rake race", "每週抽水競賽", "每周抽水竞赛", "주간 레이크 레이스", "週間レーキレース"},
    {"Points for every hand, prizes on Monday", "每手得分，週一發獎", "每手得分，周一发奖",
     "핸드마다 포인트, 월요일에 상금", "1ハンドごとにポイント、賞金は月曜日"},
    {"Every hand of hold'em and Omaha for gold earns points. The best of each channel are paid on Monday.",
     "每一手金幣德州與奧馬哈都能得分。各級別的優勝者於週一領獎。",
     "每一手金币德州与奥马哈都能得分。各级别的优胜者于周一领奖。",
     "골드 홀덤과 오마하의 모든 핸드가 포인트가 됩니다. 채널별 상위 플레이어는 월요일에 상금을 받습니다.",
     "ゴールドのホールデムとオマハは1ハンドごとにポイントがたまります。賞金は月曜日、各チャンネルの上位者へ"
     "。"},
    {"How we keep the games fair", "我們如何確保公平", "我们如何确保公平", "공정한 게임을 위한 방법",
     "公正なゲームのために"},
    {"Shuffles, seats, and what happens with reports", "洗牌、座位，以及檢舉的處理方式",
     "洗牌、座位，以及举报的处理方式", "셔플, 좌석, 그리고 신고 처리", "シャッフル、席、そして通報への対応"},
    {"Every deck is shuffled anew from a source of random numbers that an outside laboratory tests each "
     "year.\n\nReports of players are read by people, usually within a day.",
     "每副牌都以隨機數重新洗牌，並由外部實驗室每年檢測。\n\n玩家的檢舉由專人閱讀，通常在一天內處理。",
     "每副牌都以随机数重新洗牌，并由外部实验室每年检测。\n\n玩家的举报由专人阅读，通常在一天内处理。",
     "모든 덱은 외부 기관이 매년 검사하는 난수로 새로 섞습니다.\n\n신고는 사람이 직접 읽으며, 보통 하루 안에 "
     "처리합니다.",
     "デッキは毎回、外部機関が毎年検査する乱数でシャッフルされます。\n\n通報は担当者が読み、通常1日以内に対応"
     "します。"},

    // --- Videos
    {"The final table", "決賽桌", "决赛桌", "파이널 테이블", "ファイナルテーブル"},
    {"#highlights #tournament", "#精彩 #錦標賽", "#精彩 #锦标赛", "#하이라이트 #토너먼트",
     "#ハイライト #トーナメント"},
    {"#lesson #omaha", "#教學 #奧馬哈", "#教学 #奥马哈", "#강좌 #오마하", "#レッスン #オマハ"},
    {"The final table of the Sunday Special", "週日特別賽決賽桌", "周日特别赛决赛桌",
     "선데이 스페셜 파이널 테이블", "サンデースペシャルのファイナルテーブル"},
    {"Omaha in 5 minutes", "五分鐘學會奧馬哈", "五分钟学会奥马哈", "5분 만에 배우는 오마하",
     "5分でわかるオマハ"},
    {"Aces cracked on the river", "河牌擊敗一對 A", "河牌击败一对 A", "리버에서 깨진 에이스",
     "リバーで負けたエース"},
    {"The longest bluff of the season", "本季最長的詐唬", "本季最长的诈唬", "시즌 최장의 블러프",
     "今季最長のブラフ"},
    {"All in for nine million: the hand that the Harbour Festival talks about",
     "九百萬全下：海港撲克節人人在談的一手牌", "九百万全下：海港扑克节人人在谈的一手牌",
     "900만 올인: 하버 페스티벌의 화제가 된 핸드", "900万オールイン：ハーバーフェスティバルで話題の1ハンド"},
    {"Hana: \"I play slower when I am ahead\"", "Hana：「領先時我會打得更慢」", "Hana：“领先时我会打得更慢”",
     "하나: \"앞서 있을 때 더 천천히 플레이해요\"", "ハナ「リードしている時ほどゆっくり打つ」"},
    {"Four of a kind, twice in an hour", "一小時兩次四條", "一小时两次四条", "한 시간에 포카드 두 번",
     "1時間に2度のフォーカード"},
    {"A day behind the scenes of the live tour", "現場巡迴賽幕後的一天", "现场巡回赛幕后的一天",
     "라이브 투어 무대 뒤의 하루", "ライブツアーの舞台裏"},
    {"Pot-limit Omaha: wraps and blockers", "底池限注奧馬哈：環繞順子與阻擋牌",
     "底池限注奥马哈：环绕顺子与阻挡牌", "팟리밋 오마하: 랩과 블로커",
     "ポットリミット・オマハ：ラップとブロッカー"},
    {"Heads-up at four in the morning", "凌晨四點的單挑", "凌晨四点的单挑", "새벽 4시의 헤즈업",
     "午前4時のヘッズアップ"},
    {"Your first hand of hold'em", "你的第一手德州撲克", "你的第一手德州扑克", "첫 번째 홀덤 핸드",
     "はじめてのホールデム"},
    {"What beats what", "牌型大小", "牌型大小", "족보 순위", "役の強さ"},
    {"Blinds, antes and the button", "盲注、前注與莊家位", "盲注、前注与庄家位", "블라인드, 앤티, 버튼",
     "ブラインド、アンティ、ボタン"},
    {"Pot odds without a calculator", "不用計算機算底池賠率", "不用计算器算底池赔率",
     "계산기 없이 팟 오즈 계산하기", "電卓なしのポットオッズ"},
};

}  // namespace

// The language isn't kept anywhere but in the settings document, which the client writes and the
// server merely stores. It is parsed anew on each call, so a changed setting takes effect with the
// next text, without anything to update here. Code that needs many texts for one user can call
// this once and pass the number to the other Say.
int LanguageOf(User& user) {
    // English is the starting value, so the variable is defined even if nothing is written to it
    // below. It is also what the document of a new account says.
    int language = 1;
    engine::TakeMember(engine::ReadJson(user.parts.Get<Settings>().document), "language", language);
    // The document can hold numbers that no column stands for, and Say uses the result as an index
    // without a check. A 0 or a negative number becomes 1, English, and a 7 becomes 5, Japanese.
    // The upper limit comes from the width of Phrase, so another column raises it by itself. The
    // cast is needed because std::clamp wants its three arguments to be of one type.
    return std::clamp(language, 1, int(std::tuple_size_v<Phrase>));
}

// The type of the first argument decides between the two overloads: a User leads here, a number
// straight to the search. Going through LanguageOf is what guarantees a number within the columns.
std::string Say(User& user, std::string_view english) { return Say(LanguageOf(user), english); }

// Say(3, "Week of 5 May") passes over the rows until "Week of {}". That isn't equal to the text,
// but it ends with a gap, and the text starts with "Week of ", so the rest, "5 May", goes into the
// third column, "{} 当周", and the result is "5 May 当周". As the example shows, a translation may put
// the gap in another place than English does.
std::string Say(int language, std::string_view english) {
    // The language has to be between 1 and 5. With 0 the subtraction would wrap round to the
    // largest size_t, and the index would lie far outside the row. Whoever calls this overload
    // directly has to keep to the range, as nothing here corrects it.
    const size_t column = size_t(language) - 1;
    // A plain search from top to bottom. The order of the rows matters for phrases with gaps, and
    // a second row with the same English text would never be reached.
    for (const Phrase& phrase : kPhrases) {
        // Wrapping the key in a string_view makes the comparison below one of characters, whatever
        // memory the caller's text lies in. It also gives the length and the tests for beginning
        // and end that the gap needs. Nothing is copied, as the view points at a literal that
        // lives as long as the program.
        const std::string_view known = phrase[0];
        // This test comes before the one for gaps, so a pattern can be asked for by its own text:
        // "Table {}" returns the translated pattern with its braces still in it. For "{}: you
        // finished in place {}." this is the only way to a translation, because its gaps aren't
        // just at the end. The caller then has to fill them in, and in the order that the pattern
        // expects.
        if (known == english) return phrase[column];
        // Only a gap at the very end can be recognised in a finished text. "{}: you are out." has
        // its gap in front, and "Play stops after level {}." goes on after it, so texts with those
        // already filled in aren't found and stay English.
        if (!known.ends_with("{}")) continue;
        // Where the gap begins, without the two braces. "Coupon {}" has nine characters, so the
        // gap is at 7 and the part to compare is "Coupon ", including the space. A phrase that was
        // nothing but a gap would have 0 here and match every text, which would hide the rows
        // below it.
        const size_t gap = known.size() - 2;
        // What follows the common beginning is inserted as it stands; it isn't looked up, so a
        // name that has a translation of its own must be translated before it is put into the
        // text. Braces in it do no harm, since fmt reads only the pattern for them. The pattern is
        // known only at run time, hence fmt::runtime, which gives up the check at compile time: a
        // column with a second gap or a stray brace throws when that language is first asked for
        // it.
        if (english.starts_with(known.substr(0, gap)))
            return fmt::format(fmt::runtime(phrase[column]), english.substr(gap));
    }
    // Nothing matched, and that isn't treated as an error or logged. An empty text ends up here as
    // well and stays empty. A misspelt key shows itself only by staying English in the other four
    // languages.
    return std::string(english);
}

}  // namespace sandbox
