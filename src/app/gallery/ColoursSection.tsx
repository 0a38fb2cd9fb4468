/*
 * Paints surfaces of the current theme and writes ink names on them, each in its own colour. Two
 * fixed pairs come first, then the surfaces that are picked by name from the theme's keys, so a
 * new colour whose name fits the pattern appears without a change here.
 */
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import type { ColorName } from '@/core/ui/palettes';
import { useColors } from '@/core/ui/theme';

const inks = ['text1', 'text2', 'brand', 'positive', 'negative', 'warning', 'dusk', 'overnight'] satisfies ColorName[];
/**
 * The first alternative must match the whole name, the second only its start: 'lightBackground'
 * passes, 'brandBackground' does not.
 */
const isSurface = (name: string) => /^(main|alt|light|widget)Background$|^highlight/.test(name);

/** What may be written on which surface. */
export function ColoursSection() {
  const colors = useColors();
  const surfaces = (Object.keys(colors) as ColorName[]).filter(isSurface);
  // Neither of these surfaces passes isSurface, so no card is drawn twice; each comes with the one
  // ink it is paired with.
  const full = [
    ['brandBackground', 'white'],
    ['invertedBackground', 'invertedText'],
  ] as const;
  return (
    <CoreScrollView contentContainerStyle={{ padding: 20, gap: 10 }}>
      {full.map(([surface, ink]) => (
        <CoreView key={surface} padding={15} borderRadius={20} backgroundColor={surface}>
          <CoreText.ContentTitle color={ink}>{surface}</CoreText.ContentTitle>
          <CoreText.DescriptionLight color={ink}>{ink}</CoreText.DescriptionLight>
        </CoreView>
      ))}
      {surfaces.map((surface) => (
        <CoreView key={surface} padding={15} gap={4} borderRadius={20} borderWidth={1} borderColor="stroke" backgroundColor={surface}>
          <CoreText.ContentRegular lineHeight="compact">{surface}</CoreText.ContentRegular>
          <CoreView flexDirection="row" flexWrap="wrap" columnGap={12}>
            {inks.map((ink) => (
              <CoreText.FinePrint key={ink} color={ink}>
                {ink}
              </CoreText.FinePrint>
            ))}
          </CoreView>
        </CoreView>
      ))}
    </CoreScrollView>
  );
}
