// Whom to call in China, day and night. The app has a button for each, and the coaches' texts name them.

export const POLICE = '110';
export const FIRE_BRIGADE = '119';
export const AMBULANCE = '120';
/** For anybody who wants to talk. */
export const HELPLINE = '12356';
/** Gets messages, for whoever can't phone. */
export const POLICE_BY_TEXT = '12110';
const ROAD_PATROL = '12122';

const ALL = [POLICE, FIRE_BRIGADE, AMBULANCE, HELPLINE, POLICE_BY_TEXT, ROAD_PATROL];
const NAMED = new RegExp(`\\b(?:${ALL.join('|')})\\b`);
export const namesHelpline = (text: string): boolean => NAMED.test(text);

export const HOW_TO_TEXT_THE_POLICE = `打不了电话，可以发短信报警：${POLICE_BY_TEXT} 加区号后三位（北京 ${POLICE_BY_TEXT}010，深圳 ${POLICE_BY_TEXT}755），写清在哪儿、出了什么事。`;
