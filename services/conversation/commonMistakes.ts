/** What Chinese speakers carry over into English, and a spelling and grammar program doesn't find. */
export type CommonMistake = { pattern: RegExp; better: string; reason: string };

const VERBS =
  'drink (?=some|any|a\\b|the\\b|water|tea|coffee|milk|juice|beer)|go|come|order|buy|eat|have|see|know|learn|try|ask|pay|visit|be|get|take|make|talk|tell|speak|study|find|watch|listen|read|travel|stay|meet|say|become|improve|leave|join|send|bring|use|live|keep|sit|sing|dance|cook|book (?=an?\\b|the\\b)';

const THINGS =
  'apple|banana|orange|egg|cup|bottle|glass|bowl|piece|ticket|book|friend|brother|sister|cat|dog|student|teacher|room|bag|pen|car|song|film|movie|game|question|problem|idea|language|hour|minute|day|week|month|year|night|time|table|noodle|cake|coffee|photo|picture|shirt|dollar';

const JOBS =
  'student|teacher|doctor|nurse|driver|designer|manager|worker|singer|writer|programmer|beginner|lawyer|farmer|waiter';
const JOBS_WITH_AN = 'engineer|artist|actor|accountant|editor|English teacher|office worker';

const SOMEBODY =
  'he|she|my (?:mother|father|mom|mum|dad|sister|brother|wife|husband|son|daughter|friend|boss|teacher|cat|dog)';

const PAST = {
  go: 'went',
  eat: 'ate',
  see: 'saw',
  have: 'had',
  buy: 'bought',
  meet: 'met',
  come: 'came',
  make: 'made',
  take: 'took',
  get: 'got',
  drink: 'drank',
  watch: 'watched',
  play: 'played',
  visit: 'visited',
  work: 'worked',
};
/** What goes on for years: "I work here for two years" is "I have worked here for two years". */
const LASTING = { work: 'worked', live: 'lived', study: 'studied', learn: 'learned', teach: 'taught' };
const SAME_CLAUSE = '(?:(?!\\b(?:have|has|had|and|but|because|who|which|that)\\b)[^.!?,])*';
/** "Can I work here for two years?" and "if I study for two years" are right as they are. */
const IN_A_STATEMENT =
  '(?<!\\b(?:do|did|can|could|shall|should|will|would|may|might|must|if|when|what|where|who|how|until|before|after|while|once) )';
const UNTIL_NOW =
  '(?:(?:for|since) (?:about |almost |over |more than )?(?:\\d+|a|two|three|four|five|six|seven|eight|nine|ten|many|several) (?:years?|months?)\\b(?! (?:a|of|every|each|in|before|after|without|and then)\\b)|since (?:last \\w+|\\d{4})\\b)';
/** "We are like sisters", "they are work friends" and "they are love songs" lack nothing, and have nothing too much. */
const NO_VERB =
  '(?!like (?:that|this|him|her|them|us|you|me|my|our|your|his|their|a|an|other|most|sisters|brothers|twins|family)\\b|work (?:friends|colleagues|partners|mates|clothes|shoes)\\b|love (?:songs|stories|letters|poems)\\b)';
const PAST_TIME =
  '(?:yesterday|last (?:night|week|month|year|weekend|summer|winter)|(?:days?|weeks?|months?|years?) ago)';

const row = (pattern: string, better: string, reason: string): CommonMistake => ({
  pattern: new RegExp(pattern, 'gi'),
  better,
  reason,
});

export const COMMON_MISTAKES: readonly CommonMistake[] = [
  ...Object.entries(PAST).map(([now, then]) =>
    row(
      `\\b(I|we|they|he|she) ${now}\\b(?:(?=[^.!?]*\\b${PAST_TIME}\\b)|(?<=\\b${PAST_TIME}\\b,? \\w+ \\w+))`,
      `$1 ${then}`,
      '说过去的事，动词要用过去式',
    ),
  ),
  row('\\bmany homeworks?\\b', 'a lot of homework', 'homework 不可数，“很多作业”说 a lot of homework'),
  row(
    '\\ban? (advice|information|homework|furniture|luggage|news)\\b(?! \\w+er)',
    'some $1',
    '这个词不可数，前面用 some',
  ),
  row(
    "\\b(I|we|you|they)(?:'m| am| are|'re)? very (like|love|enjoy|want|miss|hate)\\b",
    '$1 really $2',
    'very 不能修饰动词，“很喜欢”说 really like 或 like … very much',
  ),
  ...Object.entries(LASTING).map(([now, then]) =>
    row(
      `${IN_A_STATEMENT}\\b(I|we|they)(?:'m| am|'re| are)? ${now}\\b(?=${SAME_CLAUSE}\\b${UNTIL_NOW})`,
      `$1 have ${then}`,
      '从过去一直到现在的事，用现在完成时',
    ),
  ),
  row(
    `\\b(I|we|you|they)(?:'m| am|'re| are) ${NO_VERB}(agree|disagree|like|want|think|hope|know|need|live|love|come|go|have|study|play|work|speak|learn|make|sell|graduated)\\b`,
    '$1 $2',
    '动词前面不用再加 be 动词',
  ),
  row(
    `\\b(I|we|you|they)(?:'m| am|'re| are) not ${NO_VERB}(agree|like|want|think|know|need|understand|have)\\b`,
    "$1 don't $2",
    '否定动词用 don’t，不用 be not',
  ),
  row(
    `\\b(want|need|hope|plan|decide|would like|'d like) (${VERBS})\\b`,
    '$1 to $2',
    'want、need、would like 后面接动词时要加 to',
  ),
  row(
    `\\b(two|three|four|five|six|seven|eight|nine|ten|many|several|a few|[2-9]|\\d\\d+) (${THINGS})(?=[.,!?]|$| (?:and|or|please|for|in|on|at|to|with|of|ago|a)\\b)`,
    '$1 $2s',
    '数量超过一个，名词要用复数',
  ),
  row(
    '\\b(two|three|four|five|six|seven|eight|nine|ten|many|several|a few|[2-9]|\\d\\d+) persons\\b',
    '$1 people',
    '“几个人”说 people，persons 只在正式文件里用',
  ),
  row(
    '\\bhow much (it|this|that) costs?\\b(?=\\s*\\?|\\s*$)',
    'how much does $1 cost',
    '直接提问要用助动词 does，cost 用原形',
  ),
  row('\\bhow much (they|these|those) cost\\b(?=\\s*\\?|\\s*$)', 'how much do $1 cost', '直接提问要用助动词 do'),
  row(
    "\\b(I|we|you|they)(?:'m| am| are)? no (like|want|have|know|need|go|eat|drink|understand)\\b",
    "$1 don't $2",
    '否定动词用 don’t，不用 no',
  ),
  row(`\\b(I am|I'm|(?:${SOMEBODY}) (?:is|was)|he's|she's) (${JOBS})\\b`, '$1 a $2', '单数的职业或身份前要有 a 或 an'),
  row(
    `\\b(I am|I'm|(?:${SOMEBODY}) (?:is|was)|he's|she's) (${JOBS_WITH_AN})\\b`,
    '$1 an $2',
    '单数的职业或身份前要有 a 或 an',
  ),
  row(
    `(?<!\\b(?:do|does|did|can|could|will|would|should|must|may|might|let|make|made|help|see|saw|hear) )\\b(${SOMEBODY}) (like|love|want|need|work|live|play|eat|know|speak|cook|drink|come|give|help)\\b`,
    '$1 $2s',
    '主语是他、她或一个人时，动词要加 s',
  ),
  row(
    `\\b(my (?:mother|father|sister|brother|wife|husband|friend|teacher)) (?:he|she) (is|has|likes|works)\\b`,
    '$1 $2',
    '主语说一次就够了',
  ),
  row(
    `\\b(I|we|they|you|also|really) (like|love) (play|go|eat|drink|see|read|watch|listen|sing|swim|learn|buy|make|meet|speak|stay)\\b`,
    '$1 $2 to $3',
    'like 后面接动词时用 to do 或 doing',
  ),
  row('\\bI think is\\b', 'I think it is', 'think 后面的句子也要有主语'),
  row('\\bfor you (help|time|answer|message|letter|patience|support|advice)\\b', 'for your $1', '“你的”是 your'),
  row('\\b(very|so|is) pool\\b', '$1 poor', 'pool 是池塘，“差”是 poor'),
  row(
    '\\b(sing|speak|dance|cook|play|sleep|swim|drive|write)( \\w+)? (very |so |really |too )?good(?=\\s*(?:[.,!?]|$))',
    '$1$2 $3well',
    '修饰动词用副词 well，不用 good',
  ),
  row(
    '\\blook(ing)? forward to (see|hear|meet|visit|talk|work)\\b',
    'look$1 forward to $2ing',
    'look forward to 后面接 doing',
  ),
  row(
    '\\b(tell me|know) (where|what|who|how) (is|are) (the \\w+|your \\w+|it|that|this|he|she)(?=\\s*(?:[.,!?]|$))',
    '$1 $2 $4 $3',
    '句子里面的问句用陈述语序',
  ),
  row('\\bprefer (\\w+) than\\b', 'prefer $1 to', '“比起……更喜欢”说 prefer … to'),
  row(
    '\\b(like|love) (it|him|her|them|you|this|that) very(?=\\s*(?:[.,!?]|$))',
    '$1 $2 very much',
    '“很喜欢”说 like … very much',
  ),
  row(
    '\\b(we|they) are (good |best |great |old )?(friend|student|classmate|colleague)(?=\\s*(?:[.,!?]|$))',
    '$1 are $2$3s',
    '数量超过一个，名词要用复数',
  ),
  row("\\blet'?s to\\b", "let's", 'let’s 后面直接接动词原形'),
  row('\\bplay(ing)? (?:the |my )?(phone|computer)\\b(?! games?)', 'play$1 on my $2', '“玩手机”要加 on'),
  row("\\bit(?:'s| is) depends? on\\b", 'it depends on', 'depend 是动词，前面不用 be'),
  row('\\bpeople is\\b', 'people are', 'people 是复数'),
  row(
    '\\bI have (\\d+|\\w+teen|twenty|thirty|forty) years? old\\b',
    'I am $1 years old',
    '说年龄用 be 动词，不用 have',
  ),
  row('\\blisten (music|songs?|the|this|that|it|him|her|you|me)\\b', 'listen to $1', 'listen 后面要加 to'),
  row('\\b(go|went|come|came|been) to (home|there|here|shopping|swimming|abroad)\\b', '$1 $2', '这个词前面不用 to'),
  row('\\bopen the (lights?|tv|television|computer|air conditioner)\\b', 'turn on the $1', '打开电器用 turn on'),
  row('\\bclose the (lights?|tv|television|computer|air conditioner)\\b', 'turn off the $1', '关掉电器用 turn off'),
  row(
    '\\bmore (better|worse|bigger|smaller|cheaper|easier|faster|happier|older|younger|taller|shorter|longer|stronger|hotter|colder)\\b',
    '$1',
    '比较级前不再加 more',
  ),
  row('\\b(information|advice|homework|furniture|luggage|equipment)s\\b', '$1', '这个词不可数，没有复数'),
  row('\\b(discuss|discussed|discussing) about\\b', '$1', 'discuss 后面直接接话题，不用 about'),
  row('\\b(interesting) in\\b', 'interested in', '人感兴趣用 interested，事物有趣用 interesting'),
  row(
    "\\b(I am|I'm|I feel) (very |so )?(bor|excit|tir|surpris)ing\\b",
    '$1 $2$3ed',
    '说自己的感受用 -ed：bored、excited、tired',
  ),
  row('\\beat (some |the |my )?(medicine|pills?)\\b', 'take $1$2', '“吃药”说 take medicine'),
  row('\\b(?:look|see) (tv|television)\\b', 'watch $1', '看电视用 watch'),
  row('\\b(?:say|speak out) (english|chinese)\\b', 'speak $1', '说某种语言用 speak'),
  row('\\bthere (?:have|has) (a|an|one)\\b', 'there is $1', '“某处有”用 there is，不用 have'),
  row('\\bthere (?:have|has|is) (many|some|two|three|several)\\b', 'there are $1', '“某处有”后面是复数时用 there are'),
  row('\\balthough (.+?),? but\\b', 'although $1,', 'although 和 but 只用一个'),
  row('\\bbecause (.+?),? so (I|we|you|he|she|it|they)\\b', 'because $1, $2', 'because 和 so 只用一个'),
  row('\\b(can|could|will|would|should|must) (?:to )(\\w+)\\b', '$1 $2', '情态动词后面直接接动词原形，不用 to'),
  row('\\bI from\\b', 'I am from', '“来自”说 be from，少了 am'),
  row('(?<!\\b(?:am|was) )\\bI (responsible for|afraid|busy|tired|interested in)\\b', 'I am $1', '形容词前面少了 am'),
  row('\\breply (me|you|him|her|us|them)\\b', 'reply to $1', '回复某人说 reply to'),
  row('\\bit spends? me\\b', 'it takes me', '事情花多少时间用 take'),
  row('\\bprice is (too |very |so )?expensive\\b', 'price is $1high', '价格高用 high，东西贵才用 expensive'),
  row('(?<=^|[.!?] )how to (say|spell|pronounce|use) ([^.!?]+)\\?', 'how do I $1 $2?', '直接提问要用助动词 do'),
  row('\\bmarried with\\b', 'married to', '“和……结婚”说 married to'),
  row(
    "\\b(will|can|could|please|to|should|must|'ll) contact (?:to|with) (you|me|him|her|us|them)\\b",
    '$1 contact $2',
    'contact 后面直接接人，不用 to 或 with',
  ),
  row(
    '\\b(english|chinese|pronunciation) is (not )?(very |so |that )?well(?=\\s*(?:[.,!?]|$))',
    '$1 is $2$3good',
    '说事物好用形容词 good，不用 well',
  ),
  row('\\ba lot of works\\b(?! (?:of|by)\\b)', 'a lot of work', 'work 作“工作”讲时不可数'),
  row('(?<!-)\\b(?!56 )(\\d+|two|three|four|five|six|many|several) peoples\\b', '$1 people', 'people 已经是复数'),
  row(
    "\\b(doesn't|does not|didn't|did not) (like|want|need|know|work|live|speak|eat|drink|come)s\\b",
    '$1 $2',
    '助动词后面的动词用原形',
  ),
];
