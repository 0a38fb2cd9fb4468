import { CoreText } from '@/core/ui/CoreText';
import type { Converter } from '@/core/ui/markup/Componentify';
import type { Palette } from '@/core/ui/palettes';

/** Shows what of a text the query has matched. */
export const createSearchMatchConverters = ({ brand }: Palette): Converter[] => [
  {
    regex: /<mark>([\s\S]+?)<\/mark>/g,
    innerText: ({ groups }) => groups[0],
    component: ({ children }) => (
      <CoreText.Master color={brand} lineHeight="inherited">
        {children}
      </CoreText.Master>
    ),
  },
];

const convertersByColors = new WeakMap<Palette, Converter[]>();

/** The same for all rows. */
export function getSearchMatchConverters(colors: Palette): Converter[] {
  let converters = convertersByColors.get(colors);
  if (!converters) convertersByColors.set(colors, (converters = createSearchMatchConverters(colors)));
  return converters;
}
