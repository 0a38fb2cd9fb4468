/*
 * Lets the customer switch between ready-made pies and a pie of their own, or shows only the
 * latter where ready-made pies aren't enabled. The ready-made tab loads labels, uses the selected
 * one to choose which groups are listed, and puts a pressed group into the creation store before
 * opening its overview. The tab and the label are kept in local state, whereas the chosen group
 * goes through the store.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { useColors } from '@/core/ui/theme';
import { appArch } from '@/core/util/appArch';
import { useAreInstitutionalPiesEnabled } from '@/features/pies/pieEligibility';
import type { ChoosePieTypeToCreateParams } from '../choosePieTypeToCreateScreen';
import { copyInstitutionalPieOverviewScreen } from '../copyInstitutionalPieOverviewScreen';
import { CreatePieActions } from '../createPieStore';
import { useGetInstitutionalPiesLabels } from '../institutionalPieGroups';
import { InstitutionalPieGroupsList, InstitutionalPieGroupsListSkeleton } from '../InstitutionalPieGroupsList';
import { CreateCustomPieTab } from './CreateCustomPieTab';

/** A ready-made pie, or one of the customer's own. */
export function ChoosePieTypeToCreateScreenContent({ initialTab = 'institutional' }: ScreenProps<ChoosePieTypeToCreateParams>) {
  const translate = useTranslate();
  const colors = useColors();
  // The parameter only sets the tab for the first render; later changes to it don't move the
  // customer.
  const [tab, setTab] = useState(initialTab);
  if (!useAreInstitutionalPiesEnabled()) return <CreateCustomPieTab />;
  // Pressing the tab that is already open scrolls its list up instead. The id is built from the
  // tab, so 'custom' gives 'choose-pie-type-list-custom', which CreateCustomPieTab listens for.
  return (
    <CoreView flex={1}>
      <TavoSegmentedControl
        segments={[
          { id: 'institutional', value: translate('create-pie.tab.institutional') ?? '' },
          { id: 'custom', value: translate('create-pie.tab.custom') ?? '' },
        ]}
        selectedSegmentId={tab}
        onValueChanged={(next) =>
          next === tab ? appArch.emit('scrollToTop', { scrollableId: `choose-pie-type-list-${tab}` }) : setTab(next)
        }
        activeTextColor={colors.text1}
        inactiveTextColor={colors.text2}
        segmentedControlProps={{ tintColor: colors.mainBackground }}
        style={{ marginHorizontal: 20, marginVertical: 10, backgroundColor: colors.altBackground }}
      />
      {tab === 'custom' ? <CreateCustomPieTab /> : <InstitutionalTab />}
    </CoreView>
  );
}

function InstitutionalTab() {
  const translate = useTranslate();
  const { data: labels, error, isLoading, refresh } = useGetInstitutionalPiesLabels({});
  // Stays undefined until a tag is pressed, which lets the first label stand in. Switching tabs
  // unmounts this component, so the choice is forgotten on return.
  const [chosenId, setChosenId] = useState<string>();
  // A failed refresh doesn't take away labels that are already there; only an error without any
  // leads to the retry page.
  if (error && !labels) return <Retry onRetry={refresh} isLoading={isLoading} />;
  // Tags identify themselves by strings, so a label id of 7 is held as '7' and turned back into a
  // number for the groups list.
  const selectedId = chosenId ?? labels?.[0]?.id.toString();
  if (!labels || !selectedId)
    return <InstitutionalPieGroupsListSkeleton marginHorizontal={20} marginTop={15} itemsButtonMode="forward-arrow" />;
  // With a single label there is nothing to choose between, so the tags are left out.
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
          // The overview is opened without parameters, so the group has to be in the store
          // beforehand.
          CreatePieActions.setInstitutionalPieGroup({ id, selectedPieId: defaultPieId });
          void copyInstitutionalPieOverviewScreen.open();
        }}
      />
    </>
  );
}
