// Rules of this house for oxlint.

const COLOUR = /^(#[\da-f]{3,8}|(rgb|hsl)a?\(.*\))$/i;

/** In px. What is smaller can't be read on a phone, Chinese least of all. */
const LEAST_FONT_SIZE = 12;

export default {
  meta: { name: 'house' },
  rules: {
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
