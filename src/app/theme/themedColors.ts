import { type ColorTable, type Variant, variantsOf } from './pairs';
import { useAppTheme } from './themes';

/** A hook that gives a table of colours as the theme of the moment has them. */
export function themedColors<Table extends ColorTable>(table: Table): () => Variant<Table> {
  const variants = variantsOf(table);
  return () => variants[useAppTheme().dark ? 'dark' : 'light'];
}
