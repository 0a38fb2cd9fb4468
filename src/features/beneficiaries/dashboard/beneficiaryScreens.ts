/*
 * Registers the screens for introducing, listing, adding, sharing out and editing beneficiaries.
 * Each registration joins an id, a header, a layout and content that is imported lazily. The type
 * parameter is the contract between whoever opens a screen and its content. Several contents
 * import this module to open further screens, so the lazy imports also keep the modules from
 * needing one another while they load.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { CalendarDate } from '@/core/util/calendarDate';
import type { AccountBeneficiary } from '../beneficiarySchemas';
import { AddBeneficiaryScreens, EditBeneficiaryScreenIds } from './beneficiaryScreenIds';

/** Before there is anybody. */
export const accountBeneficiariesIntroScreen = registerScreen({
  id: 'accountBeneficiariesIntro',
  header: { getLabel: (translate) => translate('beneficiaries.intro.title') },
  layouts: LayoutPresets.SingleColumn(AddBeneficiaryScreens),
  // Logged when the screen has opened. The screens for a single detail, birthday included, log no
  // such event.
  onDidOpen: () => AmplitudeLogger.logEvent('account-beneficiaries-intro-screen-opened'),
  content: lazy(() => import('./AccountBeneficiariesIntroScreenContent').then((module) => module.AccountBeneficiariesIntroScreenContent)),
});

/** Who gets the pension, and how much of it. */
export const accountBeneficiariesDashboardScreen = registerScreen({
  id: 'accountBeneficiariesDashboard',
  header: {
    // A title rather than a label: the screens with a label, such as the intro, use it where the
    // page shows the same words as its own heading.
    getTitle: (translate) => translate('more-tab.item.beneficiaries'),
    buttons: [lazy(() => import('./AccountBeneficiariesInfoButton').then((module) => module.AccountBeneficiariesInfoButton))],
  },
  layouts: LayoutPresets.SingleColumn(['faq']),
  // The layout above names only the FAQ, which the info button in this header opens.
  onDidOpen: () => AmplitudeLogger.logEvent('account-beneficiaries-dashboard-screen-opened'),
  content: lazy(() =>
    import('./AccountBeneficiariesDashboardScreenContent').then((module) => module.AccountBeneficiariesDashboardScreenContent),
  ),
});

/** `onNewBeneficiary` gets whom the service has stored, and leads on. */
export const addBeneficiaryScreen = registerScreen<{ onNewBeneficiary: (beneficiary: AccountBeneficiary) => void }>({
  id: 'addBeneficiary',
  header: { getTitle: (translate) => translate('label.add-beneficiary') },
  layouts: LayoutPresets.SingleColumn(AddBeneficiaryScreens),
  // The callback travels as a screen parameter, so the opener decides what comes next. The intro,
  // for one, goes on to the allocation screen.
  onDidOpen: () => AmplitudeLogger.logEvent('account-beneficiaries-add-beneficiary-screen-opened'),
  content: lazy(() => import('../add-beneficiary/AddBeneficiaryScreenContent').then((module) => module.AddBeneficiaryScreenContent)),
});

/** Leads nowhere by itself: whoever asks takes the customer back. */
export const beneficiaryBirthdayInputScreen = registerScreen<{
  /**
   * Left out when there is no date to start from. Editing passes undefined here if the stored
   * birthday can't be read.
   */
  initialDateOfBirth?: CalendarDate;
  /**
   * Gets the chosen date. When editing, it saves the date, and a successful save opens the edit
   * screen again in place of this one.
   */
  onComplete: (date: CalendarDate) => void;
}>({
  id: 'beneficiaryBirthdayInput',
  header: { getLabel: (translate) => translate('DateOfBirth.title') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() =>
    import('../add-beneficiary/BeneficiaryBirthdayInputScreenContent').then((module) => module.BeneficiaryBirthdayInputScreenContent),
  ),
});

/** Where the pension is shared out. */
export const accountBeneficiariesAdjustAllocationScreen = registerScreen<{ initialSlices: readonly AccountBeneficiary[] }>({
  id: 'accountBeneficiariesAdjustAllocation',
  header: { getTitle: (translate) => translate('label.manage') },
  layouts: LayoutPresets.SingleColumn(AddBeneficiaryScreens),
  // The slices given on opening are a starting point handed over by the caller; the intro passes a
  // list with just the newcomer.
  onDidOpen: () => AmplitudeLogger.logEvent('account-beneficiaries-adjust-allocation-screen-opened'),
  content: lazy(() =>
    import('../allocation/AccountBeneficiariesAdjustAllocationScreenContent').then(
      (module) => module.AccountBeneficiariesAdjustAllocationScreenContent,
    ),
  ),
});

/** What is known of one of them. Each detail has a screen of its own, which leads back here. */
export const editBeneficiaryScreen = registerScreen<{ beneficiaryId: number }>({
  id: 'editBeneficiary',
  header: { getTitle: (translate) => translate('UIControls.edit') },
  layouts: LayoutPresets.SingleColumn([...new Set([...Object.values(EditBeneficiaryScreenIds), ...AddBeneficiaryScreens])]),
  // The set in the layout removes ids that occur in both lists: 8 for editing and 7 for adding
  // share 4, which leaves 11.
  onDidOpen: () => AmplitudeLogger.logEvent('account-beneficiaries-edit-beneficiary-screen-opened'),
  content: lazy(() => import('../edit-beneficiary/EditBeneficiaryScreenContent').then((module) => module.EditBeneficiaryScreenContent)),
});

/**
 * The names are what the form starts with, not a live view of the stored ones. The id says whom to
 * save them for. The label repeats the heading of the page, so both use the same translation key.
 */
export const editBeneficiaryPersonNameScreen = registerScreen<{ beneficiaryId: number; firstName: string; lastName: string }>({
  id: 'editBeneficiaryPersonName',
  header: { getLabel: (translate) => translate('Name.fullName') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() =>
    import('../edit-beneficiary/EditBeneficiaryPersonNameScreenContent').then((module) => module.EditBeneficiaryPersonNameScreenContent),
  ),
});

/**
 * Its content comes from the same module as that of the registration number; the two registrations
 * pick different exports.
 */
export const editBeneficiaryCharityNameScreen = registerScreen<{ beneficiaryId: number; name: string }>({
  id: 'editBeneficiaryCharityName',
  header: { getLabel: (translate) => translate('label.charity-name') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() =>
    import('../edit-beneficiary/EditCharityDetailScreenContents').then((module) => module.EditBeneficiaryCharityNameScreenContent),
  ),
});

/**
 * The number is passed as text and edited as text, so leading zeros survive.
 */
export const editCharityRegistrationNumberScreen = registerScreen<{ beneficiaryId: number; registrationNumber: string }>({
  id: 'editCharityRegistrationNumber',
  header: { getLabel: (translate) => translate('beneficiaries.charity-registration-number') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() =>
    import('../edit-beneficiary/EditCharityDetailScreenContents').then((module) => module.EditCharityRegistrationNumberScreenContent),
  ),
});
