/** What Chinese speakers carry over into English, and a spelling and grammar program doesn't find. */
export type CommonMistake = { pattern: RegExp; better: string; reason: string };

const VERBS =
  'go|come|order|buy|eat|have|see|know|learn|try|ask|pay|visit|be|get|take|make|talk|tell|speak|study|find|watch|listen|read|travel|stay|meet|say|become|improve|leave|join|send|bring|use|live|keep|sit|sing|dance|cook|book (?=an?\\b|the\\b)';

const THINGS =
  'apple|banana|orange|egg|cup|bottle|glass|bowl|piece|ticket|book|friend|brother|sister|cat|dog|student|teacher|room|bag|pen|car|song|film|movie|game|question|problem|idea|language|hour|minute|day|week|month|year|night|time|table|noodle|cake|coffee|photo|picture|shirt|dollar';

const JOBS = 'student|teacher|doctor|nurse|driver|cook|designer|manager|worker|singer|writer|programmer|beginner';

const row = (pattern: string, better: string, reason: string): CommonMistake => ({
  pattern: new RegExp(pattern, 'gi'),
  better,
  reason,
});

export const COMMON_MISTAKES: readonly CommonMistake[] = [
  row(
    "\\b(I|we|you|they)(?:'m| am| are|'re)? very (like|love|enjoy|want|miss|hate)\\b",
    '$1 really $2',
    'very 不能修饰动词，“很喜欢”说 really like 或 like … very much',
  ),
  row(
    "\\b(I|we|you|they)(?:'m| am|'re| are) (agree|disagree|like|want|think|hope|know|need|live|love)\\b",
    '$1 $2',
    '动词前面不用再加 be 动词',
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
  row(`\\b(I am|I'm|he is|she is|he's|she's) (${JOBS})\\b`, '$1 a $2', '单数的职业或身份前要有 a 或 an'),
  row(
    '\\bI have (\\d+|\\w+teen|twenty|thirty|forty) years? old\\b',
    'I am $1 years old',
    '说年龄用 be 动词，不用 have',
  ),
  row('\\blisten (music|songs?|the|this|that|it|him|her|you|me)\\b', 'listen to $1', 'listen 后面要加 to'),
  row('\\bgo to (home|there|here|shopping|swimming|abroad)\\b', 'go $1', '这个词前面不用 to'),
  row('\\bopen the (lights?|tv|television|computer|air conditioner)\\b', 'turn on the $1', '打开电器用 turn on'),
  row('\\bclose the (lights?|tv|television|computer|air conditioner)\\b', 'turn off the $1', '关掉电器用 turn off'),
  row(
    '\\bmore (better|worse|bigger|smaller|cheaper|easier|faster|happier|older|younger)\\b',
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
  row('\\bbecause (.+?),? so\\b', 'because $1,', 'because 和 so 只用一个'),
  row('\\b(can|could|will|would|should|must) (?:to )(\\w+)\\b', '$1 $2', '情态动词后面直接接动词原形，不用 to'),
  row('\\bI from\\b', 'I am from', '“来自”说 be from，少了 am'),
  row('\\bmarried with\\b', 'married to', '“和……结婚”说 married to'),
];
