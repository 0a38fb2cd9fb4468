import type { Translate } from '@/core/l10n/translate';
import type { BankDetails } from '@/core/schemas/depositMethods';

export type KeyValueRow = {
  keyText: string;
  valueText: string;
  /** What a press copies, where that isn't what is shown. */
  copyableText?: string;
  testID?: string;
};

/** Banks' forms don't take the spaces that help people to read. */
const strip = (text: string): string => text.replace(/[\s-]/g, '');

/** All that a customer has to copy into the form of their bank. */
export function getBankAccountAsKeyValueItems(bankDetails: BankDetails, translate: Translate): KeyValueRow[] {
  const row = (
    field: keyof BankDetails,
    keyText: string,
    options: { isNumber?: boolean; isText?: boolean; isAlwaysShown?: boolean } = {},
  ) => {
    const value = String(bankDetails[field] ?? '');
    if (!value && !options.isAlwaysShown) return [];
    const valueText = (options.isText && translate(value)) || value;
    return [{ keyText, valueText, copyableText: options.isNumber ? strip(value) : undefined, testID: `bank-account-details-${field}` }];
  };
  const always = { isAlwaysShown: true };
  const number = { isNumber: true };
  return [
    ...row('bankName', translate('BankWire.bankNameLabel'), always),
    ...row('bankAddress', translate('BankWire.bankAddressLabel'), { isText: true }),
    ...row('beneficiary', translate('BankWire.beneficiaryNameLabel'), always),
    ...row('beneficiaryAddress', translate('BankWire.beneficiaryAddressLabel'), { isText: true, ...always }),
    ...row('iban', translate('BankWire.ibanLabel'), number),
    ...row('bic', translate('BankWire.bicLabel'), number),
    ...row('accountNumber', translate('BankWire.accountNumber'), number),
    ...row('bankCode', translate('BankWire.bankCode'), number),
    ...row('sortCode', translate('BankWire.sortCode'), number),
    ...row('bsb', translate('BankWire.bsbNumber'), number),
    ...row('currency', translate('BankWire.currencyLabel'), always),
  ];
}
