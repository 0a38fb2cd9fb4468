import { CoreText } from '../CoreText';
import type { ColorName } from '../palettes';
import { Skeleton } from '../Skeleton';
import { useColors } from '../theme';
import { TavoTile, type TavoTileProps } from './TavoTile';

type Props = TavoTileProps & {
  value: string;
  valueSize: 'large' | 'medium';
  valueColor?: ColorName;
  valueNumberOfLines?: number;
  isLoading?: boolean;
  testID?: string;
};

const texts = { large: CoreText.Subheading, medium: CoreText.ContentLight };

/** A figure under its name; takes its share of a row. */
export function StatsTile({ value, valueSize, valueColor = 'text1', valueNumberOfLines = 1, isLoading, testID, style, ...tile }: Props) {
  const colors = useColors();
  const Value = texts[valueSize];
  return (
    <TavoTile {...tile} style={[{ flex: 1 }, style]}>
      {isLoading ? (
        <Skeleton.Container color="stroke">
          <Skeleton.Bone width={70} height={16} />
        </Skeleton.Container>
      ) : (
        <Value
          plain
          monospacedDigits
          adjustsFontSizeToFit
          numberOfLines={valueNumberOfLines}
          color={colors[valueColor]}
          lineHeight="compact"
          testID={testID && `${testID}-value`}
        >
          {value}
        </Value>
      )}
    </TavoTile>
  );
}
