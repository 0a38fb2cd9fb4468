import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { CoreText } from '../CoreText';
import { CoreView, type CoreViewProps } from '../CoreView';
import { useHeightWithText } from '../fontScale';

type Props = Pick<CoreViewProps, 'marginLeft' | 'marginRight' | 'marginTop' | 'marginBottom'> & { direction: TradingDirection };

export function TradingDirectionBadge({ direction, ...margins }: Props) {
  const translate = useTranslate();
  const height = useHeightWithText(24, 18);
  const isSell = direction === 'sell';
  return (
    <CoreView
      {...margins}
      height={height}
      borderRadius={height / 2}
      borderWidth={1}
      borderColor="brand"
      backgroundColor={isSell ? 'brand' : 'transparent'}
      paddingHorizontal={7}
      alignItems="center"
      justifyContent="center"
      overflow="hidden"
      testID={`trading-direction-badge-${direction}`}
    >
      <CoreText.CaptionStrong numberOfLines={1} lineHeight={18} color={isSell ? 'mainBackground' : 'brand'} top={0.5}>
        {translate(`BuySellView.${direction}`)}
      </CoreText.CaptionStrong>
    </CoreView>
  );
}
