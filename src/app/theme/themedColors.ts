/*
 * Splits a colour table once, then returns a hook that picks the current theme's variant.
 */
import { type ColorTable, type Variant, variantsOf } from './pairs';
import { useAppTheme } from './themes';

export function themedColors<Table extends ColorTable>(table: Table): () => Variant<Table> {
  const variants = variantsOf(table);
  return () => variants[useAppTheme().dark ? 'dark' : 'light'];
}
