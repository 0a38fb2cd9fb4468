import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

type Props = { from: number; to: number; lineHeight?: number; fontSize?: number };

/** From the weight now to the target. */
export function AllocationChange({ from, to, lineHeight = 30, fontSize = 15 }: Props) {
  const format = usePercentFormatter('range-precision', 0, 2);
  const [before, after] = [format(from), format(to)];
  const font = { plain: true, monospacedDigits: true, lineHeight, fontSize } as const;
  const target = (
    <CoreText.Master {...font} weight={500} color="text1">
      {after}
    </CoreText.Master>
  );
  if (before === after) return target;
  return (
    <CoreView flexDirection="row">
      <CoreText.Master {...font} weight={500} color="text2">
        {before}
      </CoreText.Master>
      <CoreText.Master {...font} weight={400} color="text2" marginHorizontal={3}>
        →
      </CoreText.Master>
      {target}
    </CoreView>
  );
}
