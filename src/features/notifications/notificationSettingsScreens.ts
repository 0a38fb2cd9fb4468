/*
 * Registers three short modals: the list of notification categories, the channels of one category,
 * and the request for push permission. Each content is imported lazily, so registering a screen
 * doesn't load its code. The category screen takes the category's name as a parameter, and its
 * heading is made from that name.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { writeOutCode } from '@/core/util/text';

/** Which kinds of message there are. */
export const settingsNotificationCategoriesScreen = registerScreen({
  id: 'settingsNotificationCategories',
  header: { getTitle: (translate) => translate('SettingsViewController.notifications') },
  layouts: LayoutPresets.ShortModal(['settingsNotificationCategories', 'settingsNotificationCategory']),
  content: lazy(() =>
    import('./settings/SettingsNotificationCategoriesScreenContent').then((module) => module.SettingsNotificationCategoriesScreenContent),
  ),
});

type CategoryParams = {
  categoryName: string;
  /** Its place in the list. */
  categoryIndex: number;
};

/** By which ways one kind of message comes. */
export const settingsNotificationCategoryScreen = registerScreen<CategoryParams>({
  id: 'settingsNotificationCategory',
  header: {
    // A category without a translated title still gets a heading: if the lookup yields nothing,
    // its code is written out. For `price-alerts` the key tried first is
    // `notifications.categories.price-alerts.title`.
    getTitle: (translate, { categoryName }) => translate([`notifications.categories.${categoryName}.title`]) ?? writeOutCode(categoryName),
  },
  defaultParams: { categoryName: 'general', categoryIndex: 0 },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('./settings/SettingsNotificationCategoryChannelsScreenContent').then(
      (module) => module.SettingsNotificationCategoryChannelsScreenContent,
    ),
  ),
});

/** Asks for what the phone must allow before pushes come. */
export const pushNotificationPermissionsScreen = registerScreen({
  id: 'pushNotificationPermissions',
  header: { getLabel: (translate) => translate('notifications.permission.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('./settings/PushNotificationPermissionsScreenContent').then((module) => module.PushNotificationPermissionsScreenContent),
  ),
});
