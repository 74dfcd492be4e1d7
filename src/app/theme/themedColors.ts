import { type ColorTable, type Variant, variantOf } from './pairs';
import { useAppTheme } from './themes';

/** A hook that gives a table of colours as the theme of the moment has them. */
export function themedColors<Table extends ColorTable>(table: Table): () => Variant<Table> {
  const variants = { light: variantOf(table, 'light'), dark: variantOf(table, 'dark') };
  return () => variants[useAppTheme().dark ? 'dark' : 'light'];
}
