/*
 * Checks that `taughtSpelling` turns American words into British ones, and gives undefined for
 * words that lessons leave alone.
 */
import { expect, test } from 'vitest';
import { taughtSpelling } from './spellings';

test.each([
  ['Color', 'Colour'],
  ['neighborhoods', 'neighbourhoods'],
  ['realized', 'realised'],
  ['globalization', 'globalisation'],
  ['analyzing', 'analysing'],
  ['kilometers', 'kilometres'],
  ['aging', 'ageing'],
  ['mom', 'mum'],
  ['practicing', 'practising'],
])('%s is taught as %s', (word, taught) => expect(taughtSpelling(word)).toBe(taught));

// Some only look American, such as "elaborate" with its "labor"; others, such as "tire", are
// British words too, which `ALSO_BRITISH` exempts.
test.each(
  `four elaborate laboratory humorous corridor prize size oversized capsize seizing citizen magazine packaging cancel
  filling install thermometer program check story meter tire license practice moment monitor gravy maths`.split(/\s+/),
)('%s is taught as it stands', (word) => expect(taughtSpelling(word)).toBeUndefined());
