// Rules of this project for oxlint.
import { explodes } from './explodingPatterns.ts';

const COLOUR = /^(#[\da-f]{3,8}|(rgb|hsl)a?\(.*\))$/i;

/** The least font size, in px: smaller text can't be read on a phone, least of all Chinese. */
const LEAST_FONT_SIZE = 12;

const LOOK_BEHIND = /\(\?<[=!]/;

/** Also checks plain texts, since a regular expression may be made of them. */
const refuseLookBehind = (context) => (node) => {
  if (!LOOK_BEHIND.test(node.regex?.pattern ?? node.value?.raw ?? node.value)) return;
  context.report({ node, message: "Safari before 16.4 can't read look-behind, and loses the whole file with it." });
};

export default {
  meta: { name: 'house' },
  rules: {
    'no-look-behind': {
      create: (context) => ({ Literal: refuseLookBehind(context), TemplateElement: refuseLookBehind(context) }),
    },
    'no-exploding-pattern': {
      create: (context) => ({
        Literal(node) {
          if (!node.regex || !explodes({ source: node.regex.pattern, flags: node.regex.flags })) return;
          context.report({
            node,
            message: 'A loop in it reads some text in two ways: with each letter more it takes twice as long.',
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
          if (key.name !== 'fontSize' || typeof value.value !== 'number' || value.value >= LEAST_FONT_SIZE) return;
          context.report({ node: value, message: `Text that has to be read has ${LEAST_FONT_SIZE} px or more.` });
        },
      }),
    },
  },
};
