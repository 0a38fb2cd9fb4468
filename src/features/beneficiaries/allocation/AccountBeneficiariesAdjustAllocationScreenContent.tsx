/*
 * Lets the customer change the beneficiaries' shares, add or remove people, and save it all in one
 * request. The outer component holds the list that editing begins from, while the editor works on
 * the context's copy and compares the two to learn whether there is anything to save. Saving asks
 * for consent, reads the stored list afresh, starts over if somebody else has changed it, and then
 * submits. Leaving with unsaved changes asks first; `isSaved` lets the close after a successful
 * save pass that question.
 */
import { useEffect, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { getOpenScreens } from '@/core/layout/places';
import type { BackEvent, ScreenProps } from '@/core/layout/screenProps';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { showAlert } from '@/core/ui/components/alerts';
import { showToast } from '@/core/ui/components/showToast';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreRow } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { useBusy, useEventCallback } from '@/core/util/hooks';
import { getSessionStamp, isCurrentCustomer, isCurrentSession } from '@/core/util/session';
import { useGetAccountBeneficiaries, useSubmitAccountBeneficiariesAllocations } from '../beneficiaryEndpoints';
import type { AccountBeneficiary } from '../beneficiarySchemas';
import { accountBeneficiariesUnsavedChangesFlyout } from '../dashboard/beneficiaryFlyouts';
import { accountBeneficiariesDashboardScreen, addBeneficiaryScreen } from '../dashboard/beneficiaryScreens';
import { getBeneficiaryKind, getBeneficiaryName } from '../dashboard/beneficiaryTexts';
import { AccountBeneficiariesAllocationPieChart } from './AccountBeneficiariesAllocationPieChart';
import { AccountBeneficiariesAdjustAllocationContextProvider, useAccountBeneficiariesAdjustAllocation } from './allocationContext';
import { AllocationSum } from './AllocationSum';
import { BeneficiaryAdjustAllocationSliceItem } from './BeneficiaryAdjustAllocationSliceItem';
import { EmptyListState } from './EmptyListState';
import { handleBeneficiariesSubmitConsentDialog } from './handleBeneficiariesSubmitConsentDialog';
import { getSharesState, shareOut } from './shares';

type Params = { initialSlices: readonly AccountBeneficiary[] };
type Props = Pick<ScreenProps<Params>, 'initialSlices' | 'navigation'>;

export function AccountBeneficiariesAdjustAllocationScreenContent({ initialSlices, navigation }: Props) {
  // Raising `turn` changes the key, so React mounts the provider and the editor anew. Passing
  // other slices alone would do nothing, because the provider reads them only for its first state.
  const [{ slices, turn }, setStart] = useState({ slices: initialSlices, turn: 0 });
  return (
    <AccountBeneficiariesAdjustAllocationContextProvider key={turn} initialSlices={slices}>
      <Editor initialSlices={slices} navigation={navigation} beginAnew={(now) => setStart({ slices: now, turn: turn + 1 })} />
    </AccountBeneficiariesAdjustAllocationContextProvider>
  );
}

/**
 * Counts the scroll view's children: the chart is 0, the sum 1, the row with the header and the
 * add button 2. Without slices there is no sum and the row moves up, so the index is not used
 * then.
 */
const STICKY = [2];

/**
 * Order doesn't matter and names are not compared. The equal length rules out extra people on the
 * other side, provided that ids are unique.
 */
const haveSameShares = (one: readonly AccountBeneficiary[], other: readonly AccountBeneficiary[]) =>
  one.length === other.length &&
  one.every(({ id, allocation }) => other.some((slice) => slice.id === id && slice.allocation === allocation));

function Editor({ initialSlices, navigation, beginAnew }: Props & { beginAnew: (now: readonly AccountBeneficiary[]) => void }) {
  const translate = useTranslate();
  const context = useAccountBeneficiariesAdjustAllocation();
  const { slices, removedSlices, everybody, slidingBeneficiaryId, setSlices } = context;
  const [openId, setOpenId] = useState<number>();
  const scrollViewRef = useRef<ScrollViewInstance>(null);
  const sum = useRef<ShakeableHandle>(null);
  const isSaved = useRef(false);
  // An empty list may be saved too, which is how the last beneficiary gets removed. Otherwise the
  // save button only shakes the sum until the shares are complete.
  const canSave = slices.length === 0 || getSharesState(slices) === 'complete';
  // The service has them already, without a share.
  const hasNewcomers = everybody.length > initialSlices.length || initialSlices.some(({ allocation }) => allocation === 0);
  // A newcomer counts even after being removed here again, since `everybody` only grows. Without
  // newcomers, moving a share away and back leaves nothing to save.
  const hasChanges = hasNewcomers || !haveSameShares(slices, initialSlices);

  /** Another device has changed them: what it has set may not be lost unseen, and shares of who is gone are refused. */
  const beginWith = (now: readonly AccountBeneficiary[]) => {
    showAlert({ title: translate('beneficiaries.changed.title'), message: translate('beneficiaries.changed.message') });
    beginAnew(now);
  };
  const [isSaving, save] = useBusy(async () => {
    if (!hasChanges) return navigation?.close();
    if (!(await handleBeneficiariesSubmitConsentDialog())) return;
    // Compared after each request below, so an answer that arrives in another session neither
    // submits these shares nor resets the editor.
    const stamp = getSessionStamp();
    const before = await useGetAccountBeneficiaries.execute({}, { staleAfterMs: 0 });
    if (!isCurrentSession(stamp)) return;
    if (!before.ok) return before.error.handle();
    const found = before.data ?? [];
    // The latter after an earlier attempt that got no answer.
    if (!haveSameShares(found, everybody) && !haveSameShares(found, slices)) return beginWith(found);
    // Those removed are sent by id with `isDeleted`, not just left out of the list.
    const result = await useSubmitAccountBeneficiariesAllocations.execute({
      body: [
        ...slices.map(({ id, allocation }) => ({ id, allocation, isDeleted: false })),
        ...removedSlices.map((id) => ({ id, isDeleted: true })),
      ],
    });
    // The session is another one by now: the failure is still told if the customer is the same,
    // otherwise nothing is shown.
    if (!isCurrentSession(stamp)) return result.ok || !isCurrentCustomer(stamp) ? undefined : result.error.handle();
    if (!result.ok) {
      const answer = await useGetAccountBeneficiaries.execute({}, { staleAfterMs: 0 });
      if (!isCurrentSession(stamp)) return;
      const now = answer.ok ? (answer.data ?? []) : undefined;
      // Without an answer the shares may have been stored all the same. If the list read just now
      // equals what was sent, this goes on as a success.
      const isSavedAfterAll = isOutcomeUnknown(result.error) && now && haveSameShares(now, slices);
      if (!isSavedAfterAll) {
        // If the list can't be read, or is still as it was before, the error is all there is to
        // tell. Any other list means a change from elsewhere, so editing starts again from it.
        if (!now || haveSameShares(now, everybody)) return result.error.handle();
        return beginWith(now);
      }
    }
    // Must be set before `close()`: `hasChanges` is still true here, and `onBack` would otherwise
    // ask about changes that are already saved.
    isSaved.current = true;
    showToast(translate('beneficiaries.adjust-allocation.saved'));
    navigation?.close();
    const isDashboardBeneath = getOpenScreens().some(({ screenId }) => screenId === accountBeneficiariesDashboardScreen.id);
    if (slices.length > 0 && !isDashboardBeneath) await accountBeneficiariesDashboardScreen.open();
  });

  const onBack = useEventCallback(async (event: BackEvent) => {
    if (isSaved.current || !hasChanges) return;
    // Has to come before the first await, because the back handler doesn't wait for this promise.
    // The event goes on later only if the customer chooses to discard.
    event.abort();
    // Nobody could say yet what the beneficiaries keep.
    if (isSaving) return;
    if ((await ask(accountBeneficiariesUnsavedChangesFlyout, { hasNewcomers })) === 'discard') event.continue();
  });
  useEffect(() => navigation?.addBackHandler((event) => void onBack(event), { isAskedWhenCovered: true }), [navigation, onBack]);

  const onNewBeneficiary = useEventCallback((beneficiary: AccountBeneficiary) => {
    context.onNewBeneficiary(beneficiary);
    setOpenId(beneficiary.id);
    navigation?.goBack();
  });
  // The ring follows `everybody`, with who was removed kept at 0, so nobody else changes place.
  // With A, B and C at first and B removed, it gets A, B at 0, and C.
  const inRing = everybody.map((slice) => slices.find(({ id }) => id === slice.id) ?? { ...slice, allocation: 0 });
  return (
    <CoreScrollView
      ref={scrollViewRef}
      stickyHeaderIndices={slices.length > 0 ? STICKY : undefined}
      scrollEnabled={slidingBeneficiaryId === undefined}
      pointerEvents={isSaving ? 'none' : 'auto'}
      bottomActionsProps={{
        primaryButton: {
          text: translate('UIControls.save'),
          faded: !canSave,
          loading: isSaving,
          onPress: canSave ? save : () => sum.current?.shake(),
          testID: 'save-shares',
        },
      }}
    >
      <AccountBeneficiariesAllocationPieChart slices={inRing} selectedSliceId={slidingBeneficiaryId ?? openId} marginVertical={16} />
      {slices.length > 0 && <AllocationSum ref={sum} slices={slices} onShareOut={() => setSlices(shareOut)} />}
      <CoreRow paddingRight={8} minHeight={56}>
        <GroupHeader flex={1} title={translate('more-tab.item.beneficiaries')} />
        <CoreButton.TextMedium
          text={translate('beneficiaries.add.submit')}
          icon="16-plus"
          onPress={() => addBeneficiaryScreen.open({ onNewBeneficiary })}
          testID="add-beneficiary"
        />
      </CoreRow>
      {slices.length === 0 && <EmptyListState />}
      {slices.map((slice, index) => (
        <BeneficiaryAdjustAllocationSliceItem
          key={slice.id}
          beneficiaryId={slice.id}
          type={slice.type}
          name={getBeneficiaryName(slice)}
          additionalInfo={getBeneficiaryKind(translate, slice)}
          allocation={slice.allocation}
          originalIndex={everybody.findIndex(({ id }) => id === slice.id)}
          isOpen={slice.id === openId}
          onOpenChange={setOpenId}
          scrollViewRef={scrollViewRef}
          isOnlyRemainingItem={slices.length === 1}
          isLastItem={index === slices.length - 1}
          setSlidingBeneficiaryId={context.setSlidingBeneficiaryId}
          onSliceShareChange={context.onSliceShareChange}
          onSliceRemove={(id) => {
            context.onSliceRemove(id);
            // The ring still contains the removed one at 0, so an id left open here would keep
            // them selected in the chart.
            setOpenId(undefined);
          }}
        />
      ))}
    </CoreScrollView>
  );
}
