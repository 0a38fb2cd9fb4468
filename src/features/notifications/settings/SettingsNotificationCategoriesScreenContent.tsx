/*
 * Lists the notification categories, each with the channels that are switched on, and opens a
 * category when its row is pressed. The hook starts the fetch by dispatching an action and reads
 * the outcome from the store, so the screen just draws what the slice holds. Categories of null
 * mean nothing is loaded yet: a skeleton, or a retry once the fetch has failed. An empty list is a
 * real answer and gets the empty state.
 */
import { useEffect } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { ListItem } from '@/core/ui/ListItem';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { useValueDidUpdate } from '@/core/util/hooks';
import { writeOutCode } from '@/core/util/text';
import { settingsNotificationCategoryScreen } from '../notificationSettingsScreens';
import { notificationSettingsSlice } from './notificationSettingsSlice';

const { actions, selectors } = notificationSettingsSlice;

/** Fetches the categories at each visit, since another device may have changed them, and whenever there are none any more. */
export function useNotificationCategories() {
  const categories = useReduxState(selectors.selectCategories);
  const hasFailed = useReduxState(selectors.selectHasFetchFailed);
  const isMissing = categories === null;
  // Returns no data: the list and the failure flag come back through the two selectors above.
  // Dispatching also clears the flag, so a pressed retry gives way to the skeleton.
  const fetch = () => dispatch(actions.fetchCategories());
  // The empty list of dependencies makes this run at mount, also when a list is already in the
  // store; void keeps the effect from returning something React would take for a cleanup.
  useEffect(() => void fetch(), []);
  // The inner check matters when a list arrives: isMissing is then false and nothing is fetched a
  // second time.
  useValueDidUpdate(isMissing, () => isMissing && fetch());
  useFetchAgain(isMissing && hasFailed, fetch);
  return { categories, hasFailed, fetch };
}

export function SettingsNotificationCategoriesScreenContent() {
  const translate = useTranslate();
  const { categories, hasFailed, fetch } = useNotificationCategories();
  // Needs both conditions, so a refresh that fails keeps the list already on display.
  if (!categories && hasFailed) return <Retry onRetry={fetch} />;
  if (categories?.length === 0) return <EmptyState />;
  return (
    <CoreScrollView>
      {categories ? (
        categories.map(({ name, channels }, categoryIndex) => {
          // Channels that are on, whether by choice or by rule. With the states enabled, disabled
          // and required, the row names the first and third, joined by a dot; with none on, the
          // joined text is empty and the text for no channels takes its place.
          const ways = channels.filter(({ state }) => state === 'enabled' || state === 'required');
          return (
            <ListItem.RightArrow
              key={name}
              title={translate([`notifications.categories.${name}.title`]) ?? writeOutCode(name)}
              description={
                ways.map(({ type }) => translate(`notifications.channels.type.${type}`)).join(' · ') ||
                translate('notifications.channels.none')
              }
              bottomSeparator={categoryIndex < categories.length - 1}
              onPress={() => settingsNotificationCategoryScreen.open({ categoryName: name, categoryIndex })}
              testID={`notification-settings-category-${name}`}
            />
          );
        })
      ) : (
        <Skeleton.Container padding={20} gap={36}>
          {[120, 90, 150, 110, 130].map((width) => (
            <Skeleton.Wurst key={width} width={width} height={18} />
          ))}
        </Skeleton.Container>
      )}
    </CoreScrollView>
  );
}
