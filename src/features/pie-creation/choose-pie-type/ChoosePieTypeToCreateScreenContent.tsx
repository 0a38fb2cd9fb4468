/*
 * Offers the ways to start a new pie as tabs, showing those that the account may use. The chosen
 * tab is state, but the tab shown is worked out on each render from what is available. The custom
 * and ready-made tabs are mounted while they are shown, whereas the social one stays mounted and
 * is merely hidden. Picking a ready-made group stores it in the creation state and opens its
 * overview, which ends this screen's part.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { useColors } from '@/core/ui/theme';
import { appArch } from '@/core/util/appArch';
import { filterFalsy } from '@/core/util/collections';
import { useAreInstitutionalPiesEnabled, useIsAccountTradingTypeEligibleForPies } from '@/features/instruments/pieEligibility';
import { useAccountType } from '@/store/customer/customer';
import { useAskBeforeLosingCustomPie } from '../allocation/useAskBeforeLosingSlices';
import { copyInstitutionalPieOverviewScreen } from '../copy-ready-made/copyInstitutionalPieOverviewScreen';
import { useGetInstitutionalPiesLabels } from '../institutionalPieGroups';
import { CreatePieActions } from '../new-pie/createPieStore';
import { InstitutionalPieGroupsList, InstitutionalPieGroupsListSkeleton } from '../ready-made/InstitutionalPieGroupsList';
import type { ChoosePieTypeToCreateParams } from './choosePieTypeToCreateScreen';
import { ChooseSocialPieTab } from './ChooseSocialPieTab';
import { CreateCustomPieTab } from './CreateCustomPieTab';

type Tab = NonNullable<ChoosePieTypeToCreateParams['initialTab']> | 'social';

/** A ready-made pie, one of the community's, or one of the customer's own. */
export function ChoosePieTypeToCreateScreenContent({ initialTab = 'institutional' }: ScreenProps<ChoosePieTypeToCreateParams>) {
  const translate = useTranslate();
  const colors = useColors();
  const hasReadyMade = useAreInstitutionalPiesEnabled();
  const canHoldPies = useIsAccountTradingTypeEligibleForPies();
  const hasSocial = useAccountType() === 'LIVE' && canHoldPies;
  // The custom tab has no condition, so the list is never empty, and a list of one is that tab.
  const tabs = filterFalsy<Tab>([hasReadyMade && 'institutional', hasSocial && 'social', 'custom']);
  const [chosen, setTab] = useState<Tab>(initialTab);
  // A tab asked for but not available falls back to the custom one. The choice itself is kept, so
  // it shows if it becomes available later: with “institutional” chosen and not enabled, “custom”
  // is shown until it is.
  const tab = tabs.includes(chosen) ? chosen : 'custom';
  // Whichever tab they look at by then.
  useAskBeforeLosingCustomPie();
  // With a single tab there is nothing to switch between, so the control is left out. The hooks
  // above have run by then, as they must on every render.
  if (tabs.length === 1) return <CreateCustomPieTab />;
  return (
    <CoreView flex={1}>
      <TavoSegmentedControl
        segments={tabs.map((id) => ({ id, value: translate(`create-pie.tab.${id}`) ?? '' }))}
        selectedSegmentId={tab}
        onValueChanged={(next) =>
          next === tab ? appArch.emit('scrollToTop', { scrollableId: `choose-pie-type-list-${tab}` }) : setTab(next as Tab)
        }
        activeTextColor={colors.text1}
        inactiveTextColor={colors.text2}
        segmentedControlProps={{ tintColor: colors.mainBackground }}
        style={{ marginHorizontal: 20, marginVertical: 10, backgroundColor: colors.altBackground }}
      />
      {tab === 'custom' && <CreateCustomPieTab />}
      {tab === 'institutional' && <InstitutionalTab />}
      {hasSocial && (
        // What was loaded there stays while the customer looks at something else.
        <CoreView flex={1} style={{ display: tab === 'social' ? 'flex' : 'none' }}>
          <ChooseSocialPieTab isFocused={tab === 'social'} />
        </CoreView>
      )}
    </CoreView>
  );
}

/**
 * Shows the groups of one label at a time, with a row of tags to switch when there is more than
 * one label.
 */
function InstitutionalTab() {
  const translate = useTranslate();
  const { data: labels, error, isLoading, refresh } = useGetInstitutionalPiesLabels({});
  // Undefined until a tag is pressed; until then the first label counts as selected, without an
  // effect to set it once the labels arrive.
  const [chosenId, setChosenId] = useState<string>();
  // An error replaces the list only when there are no labels to show; with labels already there, a
  // failed refresh goes unnoticed here.
  if (error && !labels) return <Retry onRetry={refresh} isLoading={isLoading} />;
  const selectedId = chosenId ?? labels?.[0]?.id.toString();
  // Has to come before the check on selectedId: while loading there is no id either, and the empty
  // state would flash up. After it, a missing id means that the list of labels came back empty.
  if (!labels) return <InstitutionalPieGroupsListSkeleton marginHorizontal={20} marginTop={15} itemsButtonMode="forward-arrow" />;
  if (!selectedId) return <EmptyState />;
  return (
    <>
      {labels.length > 1 && (
        <CoreView marginTop={5}>
          <TagsHorizontalList
            tags={labels.map(({ id, key }) => ({ id: id.toString(), props: { text: translate(`institutional-pie.label.${key}`) } }))}
            selectedTagId={selectedId}
            onTagPress={({ id }) => setChosenId(id)}
            scrollToSelectedTag
          />
        </CoreView>
      )}
      <InstitutionalPieGroupsList
        labelId={Number(selectedId)}
        onPieGroupPress={({ id, defaultPieId }) => {
          // Set before the overview is opened, since open is given no parameters and the choice
          // travels through the store. The group's default pie starts out selected.
          CreatePieActions.setInstitutionalPieGroup({ id, selectedPieId: defaultPieId });
          void copyInstitutionalPieOverviewScreen.open();
        }}
      />
    </>
  );
}
