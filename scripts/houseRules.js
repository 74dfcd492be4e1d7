// Rules of this project for oxlint.
import { takesExponentialTime } from './exponentialPatterns.ts';

/**
 * The whole string has to be a colour: '#fff' and 'rgba(0, 0, 0, 0.5)' match, but 'red' or a
 * colour within a longer text doesn't.
 */
const COLOUR = /^(#[\da-f]{3,8}|(rgb|hsl)a?\(.*\))$/i;

/** Smaller Chinese text can't be read on a phone. */
const MIN_FONT_SIZE_PX = 12;

/**
 * The `=` or `!` is required, so a named group such as (?<year>\d+) is still allowed.
 */
const LOOK_BEHIND = /\(\?<[=!]/;

/** Strings are checked, too, because code can make regular expressions from strings. */
const refuseLookBehind = (context) => (node) => {
  // Takes the pattern of a regular expression, the raw text of a template's piece, or else the
  // literal's own value. test() turns numbers and null into text.
  if (!LOOK_BEHIND.test(node.regex?.pattern ?? node.value?.raw ?? node.value)) return;
  context.report({ node, message: "Safari before 16.4 can't read look-behind, and loses the whole file with it." });
};

export default {
  meta: { name: 'house' },
  rules: {
    'no-look-behind': {
      create: (context) => ({ Literal: refuseLookBehind(context), TemplateElement: refuseLookBehind(context) }),
    },
    'no-exponential-pattern': {
      create: (context) => ({
        Literal(node) {
          // Only regular expression literals have `node.regex`. Patterns in strings pass here,
          // unlike in the rule above.
          if (!node.regex || !takesExponentialTime({ source: node.regex.pattern, flags: node.regex.flags })) return;
          context.report({
            node,
            message: 'A loop in it can match the same text in two ways, so it takes exponential time.',
          });
        },
      }),
    },
    'named-colours': {
      create: (context) => ({
        Literal(node) {
          if (typeof node.value !== 'string' || !COLOUR.test(node.value)) return;
          context.report({ node, message: "Take a role (useRoles), or enter the colour in this folder's colors.ts." });
        },
      }),
    },
    'readable-text': {
      create: (context) => ({
        Property({ key, value }) {
          // Sees only numbers written directly after an unquoted fontSize: 11 is reported, while
          // 12, a variable or a calculation passes.
          if (key.name !== 'fontSize' || typeof value.value !== 'number' || value.value >= MIN_FONT_SIZE_PX) return;
          context.report({ node: value, message: `Text that has to be read has ${MIN_FONT_SIZE_PX} px or more.` });
        },
      }),
    },
  },
};
