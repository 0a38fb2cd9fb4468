/*
 * Supplies two parts of the screen's header: a title, and a button that pins or unpins the list.
 * Both look the list up in the store through the same hook, so the title is blank and the button
 * absent until the list is stored. How visible the title is comes from the screen context, which
 * the content of the screen fills.
 */
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useIsAutomatedListPinned } from '@/features/watchlists/watchlistsStore';
import { useCustomerIsReadyToTradeWithActivationStatusCheck } from '@/store/customer/customer';
import { getAutomatedListTitle } from '../automatedLists';
import { usePinListOpenHandle } from '../pin-list/usePinListOpenHandle';
import { type AutomatedListsRoot, getAutomatedInstrumentList } from '../start-page/searchScreenListsSlice';
import { useIsWideSearchHeaderAvailable } from '../wideSearch';
import type { InstrumentsListScreenParams } from './instrumentsListScreen';
import { ListActionButton } from './ListAction';
import { useAutomatedListIdToShow } from './useAutomatedList';

/** How far the list's own title has scrolled away. */
export type InstrumentsListScreenContext = { titleOpacity?: SharedValue<number> };
type Props = ScreenProps<InstrumentsListScreenParams>;

/**
 * The id to show is settled before the lookup and may differ from the one in the params, which can
 * be undefined.
 */
function useList(id: number | undefined) {
  const shownId = useAutomatedListIdToShow(id);
  return useReduxState((state: AutomatedListsRoot) => getAutomatedInstrumentList(state, shownId));
}

function Title({ id, useScreenContext }: Props) {
  const translate = useTranslate();
  const list = useList(id);
  const [{ titleOpacity }] = useScreenContext() as unknown as [InstrumentsListScreenContext];
  // The wide layout puts no opacity into the context, so the title stays at 0 there. Reading the
  // shared value inside the animated style lets it change without a render.
  const style = useAnimatedStyle(() => ({ opacity: titleOpacity?.value ?? 0 }));
  return (
    <Animated.View style={style}>
      <ScreenHeaderDefaultTitleText color="white" textAlign="center">
        {list && getAutomatedListTitle(list, translate)}
      </ScreenHeaderDefaultTitleText>
    </Animated.View>
  );
}

function PinListButton({ id, searchContext }: Props) {
  const list = useList(id);
  // A wide window has the button beside the title.
  const isWide = useIsWideSearchHeaderAvailable();
  const isReadyToTrade = useCustomerIsReadyToTradeWithActivationStatusCheck();
  // In a narrow window, someone who isn't ready to trade gets no button while adding to a pie, but
  // does get it in another mode.
  const isLeftOut = isWide || (searchContext?.mode === 'add-to-pie' && !isReadyToTrade);
  return list && !isLeftOut ? <PinButton listId={list.id} metadataId={list.metadata.id} /> : null;
}

/**
 * A component of its own, because its hooks need the ids of a list that is there. The pinned state
 * goes by the metadata's id, the press by the list's id.
 */
function PinButton({ listId, metadataId }: { listId: number; metadataId: number }) {
  const translate = useTranslate();
  const isPinned = useIsAutomatedListPinned(metadataId);
  return (
    <ListActionButton
      stylePreset="white"
      actionToShow={isPinned ? 'unpin' : 'pin'}
      aria-label={translate(isPinned ? 'instruments-list.unpin.short' : 'instruments-list.pin.title')}
      onPress={usePinListOpenHandle(listId)}
      testID="pin-list-button"
    />
  );
}

export const InstrumentsListScreenHeader = { Title, PinListButton };
