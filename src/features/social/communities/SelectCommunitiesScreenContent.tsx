/*
 * Lets the customer tick communities and saves the result as the full set that they are in. The
 * outer component waits for the lists and decides what is ticked at first: what they have joined
 * or, for those who have joined none, the default ones. Choice then keeps the ticks and, on
 * saving, merges them with what the server says at that moment, since the request replaces the
 * whole set and would otherwise undo changes made elsewhere.
 */
import { useMemo, useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import type { Community } from '@/core/schemas/socialCommunities';
import { Missing } from '@/core/ui/components/Missing';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { PageTitle } from '@/core/ui/pages/pageTitle';
import { EmptyArray } from '@/core/util/empty';
import { useBusy, useOnce } from '@/core/util/hooks';
import { awaitBriefly } from '@/core/util/time';
import { useGetCommunity } from '../communityEndpoints';
import {
  sortCommunitiesByMembers,
  useGetDefaultCommunities,
  useGetJoinedAndSuggestedCommunities,
  useReplaceJoinedCommunities,
} from '../communityMemberships';
import { CommunityItem } from './CommunityItem';
import { logCustomiseFeed } from './logCustomiseFeed';
import type { SelectCommunitiesParams } from './selectCommunitiesScreen';

/** The customer chooses whose posts they want to read. */
export function SelectCommunitiesScreenContent({ sourceUI, mandatoryCommunityId }: SelectCommunitiesParams) {
  const lists = useGetJoinedAndSuggestedCommunities({});
  const defaults = useGetDefaultCommunities({});
  const mandatory = useGetCommunity(mandatoryCommunityId ? { path: { communityId: mandatoryCommunityId } } : null);
  // Who has joined some can do without those that everybody begins with.
  const hasJoined = !!lists.data?.data.joined.length;
  // For a newcomer the defaults are the first selection, so without them there is nothing to show,
  // even after an error. Others wait while they load and go on without them if they fail.
  const isDefaultMissing = hasJoined ? defaults.isLoadingWithNoData : !defaults.data;
  if (!lists.data || isDefaultMissing || mandatory.isLoadingWithNoData) return <Missing of={[lists, defaults, mandatory]} />;
  const { joined, suggested } = lists.data.data;
  const usual = defaults.data?.data ?? EmptyArray;
  // Choice mounts once the lists are here, because it takes its first selection from chosen a
  // single time.
  return (
    <Choice
      sourceUI={sourceUI}
      mandatory={mandatory.data?.data}
      joined={joined}
      chosen={hasJoined ? joined : usual}
      others={[...suggested, ...usual]}
    />
  );
}

type ChoiceProps = {
  sourceUI: string;
  mandatory?: Community;
  joined: readonly Community[];
  chosen: readonly Community[];
  others: readonly Community[];
};

function Choice({ sourceUI, mandatory, joined, chosen, others }: ChoiceProps) {
  const translate = useTranslate();
  const navigation = useOptionalScreenProps()?.navigation;
  // The starting point for telling what changed here; it stays as it was on mount even if the
  // lists are read again.
  const joinedAtFirst = useOnce(joined.map(({ id }) => id));
  /** Joined from here, perhaps, by a choice whose answer was lost. */
  const sent = useRef<readonly string[]>([]);
  // A newcomer's ticks are not in joinedAtFirst, so saving them untouched still counts them all as
  // added.
  const [selected, setSelected] = useState(() => chosen.map(({ id }) => id));
  const listed = useMemo(() => {
    const all = [...(mandatory ? [mandatory] : []), ...sortCommunitiesByMembers([...chosen, ...others])];
    // A Map keeps the first place of a repeated id but its last value: with b mandatory, b, a, b
    // becomes b, a. So the mandatory one stays in front and nothing is listed twice.
    return [...new Map(all.map((community) => [community.id, community])).values()];
  }, [mandatory, chosen, others]);
  // Added on each render and not put into the state, so it is sent even though its item can't be
  // pressed.
  const ids = mandatory && !selected.includes(mandatory.id) ? [...selected, mandatory.id] : selected;
  const toggle = (id: string) =>
    setSelected((current) => (current.includes(id) ? current.filter((other) => other !== id) : [...current, id]));
  const [isSaving, save] = useBusy(async () => {
    // Only what was changed here: another device may have joined or left some meanwhile.
    const now = await awaitBriefly(useGetJoinedAndSuggestedCommunities.execute({}, { staleAfterMs: 0 }));
    // Without an answer in time, or with a failed one, what was joined at first stands in for it.
    const joinedNow = now?.ok ? now.data.data.joined.map(({ id }) => id) : joinedAtFirst;
    // Kept is what is still ticked, or what this screen never knew of. Say a, b were joined at
    // first, a, b, c are now, and a, d are ticked: a stays as ticked, b goes, c stays because it
    // was joined elsewhere, d is added, which gives a, c, d.
    const kept = joinedNow.filter((id) => ids.includes(id) || ![...joinedAtFirst, ...sent.current].includes(id));
    // A community joined at first but since left elsewhere isn't in kept, and isn't joined anew
    // just because its tick is still there.
    const added = ids.filter((id) => !joinedAtFirst.includes(id) && !kept.includes(id));
    const wanted = [...kept, ...added];
    // Noted before the request, as it may succeed while its answer is lost. If d is then unticked
    // and saved again, the server lists d as joined; without this note it would pass for joined
    // elsewhere and be kept.
    sent.current = [...sent.current, ...added];
    const result = await useReplaceJoinedCommunities.execute({ body: { ids: wanted } });
    // The screen stays open with its ticks, so the customer can save again.
    if (!result.ok) return result.error.handle();
    logCustomiseFeed({ sourceUI, selected: wanted });
    navigation?.goBack();
  });
  // No touches while saving, so the ticks can't drift from what was sent.
  return (
    <CoreScrollView
      pointerEvents={isSaving ? 'none' : 'auto'}
      contentContainerStyle={{ paddingHorizontal: 20, gap: 20 }}
      bottomActionsProps={{
        primaryButton: {
          text: translate('social.select-communities.save'),
          onPress: save,
          loading: isSaving,
          testID: 'save-communities',
        },
      }}
    >
      <PageTitle description={translate('social.select-communities.description')}>{translate('social.select-communities.title')}</PageTitle>
      <CoreView flexDirection="row" flexWrap="wrap" gap={10}>
        {listed.map((community) => (
          <CommunityItem
            key={community.id}
            community={community}
            selected={ids.includes(community.id)}
            disabled={community.id === mandatory?.id}
            onPress={toggle}
          />
        ))}
      </CoreView>
    </CoreScrollView>
  );
}
