// Colours for the light and the dark theme: `variantOf` picks one theme's values.

class Pair<Light, Dark> {
  readonly light: Light;
  readonly dark: Dark;
  constructor(light: Light, dark: Dark) {
    this.light = light;
    this.dark = dark;
  }
}

type Colours = string | readonly string[];
/**
 * Turns literal colours into `string` but keeps the length of a list, so a light list of two
 * colours needs a dark list of two.
 */
type Widened<Value> = Value extends string ? string : { readonly [Place in keyof Value]: string };

export const pair = <const Value extends Colours>(light: Value & Widened<Value>, dark: Widened<Value>) =>
  new Pair<Widened<Value>, Widened<Value>>(light, dark);
/**
 * The undefined side makes `variantOf` leave the key out of the dark theme, and `Variant` make it
 * optional.
 */
export const lightOnly = (light: string) => new Pair<string, undefined>(light, undefined);
export const darkOnly = (dark: string) => new Pair<undefined, string>(undefined, dark);

export type ColorTable = { [key: string]: Pair<unknown, unknown> | ColorTable };

/** Colours that only one theme has are optional. */
export type Variant<Node> =
  Node extends Pair<infer Light, infer Dark>
    ? Light | Dark
    : {
        /**
         * A key is required only if neither theme can lack its value; the other half of the
         * intersection takes the rest as optional.
         */
        [Key in keyof Node as undefined extends Variant<Node[Key]> ? never : Key]: Variant<Node[Key]>;
      } & {
        [Key in keyof Node as undefined extends Variant<Node[Key]> ? Key : never]?: Variant<Node[Key]>;
      };

export function variantOf<Node extends ColorTable>(group: Node, mode: 'light' | 'dark'): Variant<Node> {
  const entries = Object.entries(group).flatMap(([key, node]): [string, unknown][] => {
    // `instanceof` tells a pair from a nested group, so a plain object with `light` and `dark`
    // would be walked as a group.
    const value = node instanceof Pair ? node[mode] : variantOf(node, mode);
    // A group left empty goes too: in the light theme, { goals: { done: darkOnly('#000000') } }
    // becomes {}. Lists stay, even empty ones.
    const isMissing = value === undefined || (typeof value === 'object' && !Array.isArray(value) && isEmpty(value));
    return isMissing ? [] : [[key, value]];
  });
  return Object.fromEntries(entries) as Variant<Node>;
}

export const variantsOf = <Table extends ColorTable>(table: Table) => ({
  light: variantOf(table, 'light'),
  dark: variantOf(table, 'dark'),
});

/**
 * `typeof null` is 'object', and `Object.keys(null)` would throw, so null is ruled out first.
 */
const isEmpty = (value: object | null) => value !== null && Object.keys(value).length === 0;
