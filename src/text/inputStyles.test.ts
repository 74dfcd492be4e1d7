/*
 * Checks how a stored input style is resolved and which frame and colours it gets. The table of
 * frames compares just the listed properties, so others can change without failing it.
 */
import { describe, expect, it } from 'vitest';
import { getWordInputStyleFrameStyle, getWordInputStylePalette, resolveWordInputStyleType } from './inputStyles';

const light = { isActive: true, isDarkMode: false };

// Unlike font keys, these have to match exactly, so a capital or a leading space gives the
// default.
it.each([
  ['dot', 'dot'],
  [undefined, 'default'],
  ['Glass', 'default'],
  [' dash', 'default'],
])('a stored %j is the look %s', (stored, type) => expect(resolveWordInputStyleType(stored)).toBe(type));

describe('the frame of an input', () => {
  it.each([
    [{ type: 'glass' }, { minWidth: 138, height: 58, borderWidth: 1, borderColor: 'rgba(86,91,184,0.40)' }],
    [
      { type: 'glass', borderColor: 'red' },
      { borderColor: 'red', shadowOpacity: 0.18 },
    ],
    [
      { type: 'bracket', borderColor: '' },
      { borderLeftWidth: 2, borderColor: '#6267c8' },
    ],
    [{ type: 'dash' }, { paddingTop: 8 }],
  ] as const)('of %j has %j', (options, style) =>
    expect(getWordInputStyleFrameStyle({ ...light, ...options })).toMatchObject(style),
  );

  it('leaves sizes to the text when told so', () => {
    // Null has to drop the keys themselves, whereas leaving these options out would bring in 138
    // and 58.
    const style = getWordInputStyleFrameStyle({ ...light, type: 'glass', minWidth: null, height: null });
    expect(style).not.toHaveProperty('minWidth');
    expect(style).not.toHaveProperty('height');
  });
});

it('hides the text of an inactive input and quietens its line', () =>
  expect(getWordInputStylePalette({ type: 'dot', isActive: false, isDarkMode: true })).toMatchObject({
    type: 'dot',
    activeColor: '#9da3e6',
    lineColor: 'rgba(148,163,184,0.62)',
    textColor: 'transparent',
    shadowColor: '#000',
    shadowOpacity: 0.06,
  }));
