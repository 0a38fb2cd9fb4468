/*
 * Turns beneficiary data into the texts that the screens show, without state of its own; the
 * caller passes in the translate function where one is needed.
 */
import type { Translate } from '@/core/l10n/translate';
import { writeOutCode } from '@/core/util/text';
import type { AccountBeneficiary, AccountBeneficiaryEntity } from '../beneficiarySchemas';

export const getBeneficiaryName = (beneficiary: AccountBeneficiaryEntity): string =>
  beneficiary.type === 'person' ? `${beneficiary.firstName} ${beneficiary.lastName}` : beneficiary.organizationName;

/**
 * Empty parts are dropped before joining, so a missing formatted address leaves the country alone,
 * with no comma in front.
 */
export const getBeneficiaryFormattedAddress = (
  translate: Translate,
  { formattedAddress, address }: Pick<AccountBeneficiary, 'formattedAddress' | 'address'>,
): string => [formattedAddress, translate(`Country.${address.countryCode}`)].filter(Boolean).join(', ');

/**
 * The code itself is written out only when translate gives null or undefined.
 */
export const getRelationshipName = (translate: Translate, relationship: string): string =>
  translate(`beneficiaries.relationship.${relationship}`) ?? writeOutCode(relationship);

/** Who it is to the customer. */
export const getBeneficiaryKind = (translate: Translate, beneficiary: AccountBeneficiaryEntity): string =>
  beneficiary.type === 'person' ? getRelationshipName(translate, beneficiary.relationship) : translate('label.charity');
