// A rule for oxlint: a colour has a name that tells what it is for.

const COLOUR = /^(#[\da-f]{3,8}|(rgb|hsl)a?\(.*\))$/i;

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
  },
};
