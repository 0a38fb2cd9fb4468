import { memo } from 'react';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useItemContext } from 'react-native-sortables';
import { useTranslate } from '@/core/l10n/useTranslate';
import { showConfirmationActionSheet } from '@/core/ui/components/openActionSheet';
import { DragOnHold, ReorderHandle } from '@/core/ui/components/ReorderHandle';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, fillParent } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import { Icon } from '@/core/ui/Icon';
import { InstrumentAvatarWithMarketStatus } from '@/features/instruments/InstrumentAvatar';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useInstrumentSummaryLine } from '@/features/instruments/instrumentSummaryLine';
import { TileDragDecorator } from '../TileDragDecorator';
import { removeInstrumentFromWatchlist } from '../watchlistActions';

type Props = { watchlistId: number; ticker: string; onMove: (places: -1 | 1) => void };

const ROW_HEIGHT = 80;
/** Leaves room for the row to grow while it is dragged. */
const SIDE = 10;

function LiftedShadow() {
  const { isActive, activationAnimationProgress: progress } = useItemContext();
  const style = useAnimatedStyle(() => ({ opacity: isActive.value ? progress.value : 0 }));
  return (
    <Animated.View
      pointerEvents="none"
      style={[fillParent, { left: SIDE, right: SIDE, borderRadius: 20, boxShadow: '0 8px 24px rgba(10, 12, 30, 0.18)' }, style]}
    />
  );
}

export const EditWatchlistInstrumentItem = memo(function EditWatchlistInstrumentItem({ watchlistId, ticker, onMove }: Props) {
  const translate = useTranslate();
  const instrument = useInstrument(ticker);
  const summary = useInstrumentSummaryLine(instrument);
  const height = useHeightWithText(ROW_HEIGHT, 40);
  if (!instrument) return null;
  const name = instrument.fullName;
  const remove = async () => {
    if (await showConfirmationActionSheet('UIControls.areYouSure', 'UIControls.delete')) {
      removeInstrumentFromWatchlist({ watchlistId, instrument: ticker });
    }
  };
  return (
    <TileDragDecorator>
      <LiftedShadow />
      <CoreRow
        height={height}
        marginHorizontal={SIDE}
        paddingHorizontal={20 - SIDE}
        borderRadius={20}
        backgroundColor="mainBackground"
        testID={`editable-watchlist-instrument-item-${ticker}`}
      >
        <DragOnHold>
          <CoreRow flex={1} gap={10}>
            <InstrumentAvatarWithMarketStatus ticker={ticker} size={50} />
            <CoreView flex={1}>
              <CoreText.ContentTitle plain lineHeight="compact" numberOfLines={1}>
                {name}
              </CoreText.ContentTitle>
              <CoreText.Caption plain lineHeight="compact" color="text2" numberOfLines={1}>
                {summary}
              </CoreText.Caption>
            </CoreView>
          </CoreRow>
        </DragOnHold>
        <ReorderHandle name={name} onMove={onMove} testID="rearrange-instrument-button" />
        <CoreView
          width={44}
          height={44}
          marginRight={-11}
          alignItems="center"
          justifyContent="center"
          aria-label={translate('watchlist.remove', { name })}
          onPress={remove}
          testID="delete-watchlist-instrument-button"
        >
          <Icon name="delete-trash" size={22} color="altIcon" />
        </CoreView>
      </CoreRow>
    </TileDragDecorator>
  );
});
