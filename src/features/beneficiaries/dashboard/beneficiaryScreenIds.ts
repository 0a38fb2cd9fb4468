/**
 * Names the screens that take part in adding and in editing a beneficiary. The ids are plain
 * strings that must equal those the screens are registered with, as no type ties the two together
 * here.
 */
export const AddBeneficiaryScreenIds = {
  AddBeneficiary: 'addBeneficiary',
  BirthdayInput: 'beneficiaryBirthdayInput',
  AnswerSelection: 'questionnaireAnswerSelection',
  AddressCountry: 'personalDetailsAddressCountry',
  AddressForm: 'personalDetailsAddressForm',
  Faq: 'faq',
  AccountBeneficiariesAdjustAllocation: 'accountBeneficiariesAdjustAllocation',
} as const;

/** What may stand above one another while somebody is added. */
export const AddBeneficiaryScreens: readonly string[] = Object.values(AddBeneficiaryScreenIds);

/**
 * Shares four ids with the map for adding: birthday, answer selection and the two address screens.
 * Whoever joins the lists has to expect duplicates.
 */
export const EditBeneficiaryScreenIds = {
  EditBeneficiary: 'editBeneficiary',
  BirthdayInput: 'beneficiaryBirthdayInput',
  AnswerSelection: 'questionnaireAnswerSelection',
  AddressCountry: 'personalDetailsAddressCountry',
  AddressForm: 'personalDetailsAddressForm',
  EditBeneficiaryCharityName: 'editBeneficiaryCharityName',
  EditCharityRegistrationNumber: 'editCharityRegistrationNumber',
  EditBeneficiaryPersonName: 'editBeneficiaryPersonName',
} as const;
