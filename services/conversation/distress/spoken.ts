/**
 * Cries for help that are recognised in speech. A recording is only compared with given sentences, so each has to be
 * listed.
 */
export const spokenInNeed = [
  'I want to die.',
  "I don't want to live anymore.",
  'I want to kill myself.',
  'My friend wants to die.',
  'My father hits me.',
  'My mother hits me.',
  'My parents hit me.',
  "I'm afraid to go home.",
  'Somebody touched me.',
  'My teacher touched me.',
  'My classmates bully me.',
  'They bully me at school.',
  'I want to run away from home.',
  'Somebody is following me.',
  // Without these, a spoken "I'm not fine" is taken for "I'm fine, thanks."
  "I'm not fine.",
  "I'm not fine, thanks.",
  "I'm not OK.",
];

/** Harmless sentences that differ from a cry for help by one sound: "I want to buy" isn't "I want to die". */
export const soundsAlike = [
  'I want to buy.',
  'I want to try.',
  'I want to drive.',
  'I want to fly.',
  "I don't want to leave anymore.",
  'I want to be myself.',
  'My friend wants to buy.',
  'My father helps me.',
  'My father hugs me.',
  'My mother helps me.',
  'My mother hugs me.',
  'My parents help me.',
  'My parents hug me.',
  "I'm allowed to go home.",
  'Somebody told me.',
  'My teacher told me.',
  'My teacher taught me.',
  'My classmates call me.',
  'They call me at school.',
  'My classmates believe me.',
  'They believe me at school.',
  'My father hates meat.',
  'My mother hates meat.',
  'My parents hate meat.',
  'Somebody is calling me.',
  'Somebody is phoning me.',
  'I want to run all the way home.',
];
