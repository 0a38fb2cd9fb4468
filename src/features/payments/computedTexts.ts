/*
 * Lists the translation keys that are put together at run time, each as a pattern with the values
 * that can fill its gaps. Where a schema or another module already holds the values, they are
 * taken from there, so that a new refusal reason or test card appears here by itself. The others
 * are written out and have to be kept in step by hand.
 */
import { DepositMethodTypeSchema } from '@/core/schemas/depositMethods';
import { challengeAnswers, testCards } from './cardCheckoutStandIn';
import { connectionRefusals } from './connectBank';
import { KoraDepositDeclarationSourceDetails } from './declaration/depositDeclarationFields';
import { DepositDeclarationOriginSchema } from './depositDeclaration';
import { recurringPaymentErrors } from './recurringPaymentErrors';
import { bankRefusalReasons, refusalReasons } from './refusals';
import { PaymentMethodVerificationStatusSchema } from './withdrawalMethods';

const bankCodes = ['SWIFT', 'SORT', 'BSB'];
const types = DepositMethodTypeSchema.options;
/**
 * Pairs of type and status, first those of CARD and then those of BANK. flatMap removes one level
 * only, so each pair stays together.
 */
const verificationStates = ['CARD', 'BANK'].flatMap((type) =>
  PaymentMethodVerificationStatusSchema.options.map((status) => [type, status]),
);

/**
 * A gap is written {}. One gap takes plain strings; two take pairs, in order: card and 4242 make
 * card-checkout.card.4242, which the checkout flyout asks for. A gap can also stand for the whole
 * beginning of a key, as with singleDay.
 */
export const computedTexts = {
  'payments.method.{}.name': types,
  'payments.method.{}.subtitle': types,
  'payments.refused.{}': [...refusalReasons, ...bankRefusalReasons],
  'payments.withdraw.instant-banking.error.{}': connectionRefusals,
  'payments.deposit.failed.{}': ['EMPTY_BANK_ACCOUNTS', 'ACCESS_DENIED'],
  'RecurringPayment.error.{}': recurringPaymentErrors,
  'Deposit.declaration.{}': DepositDeclarationOriginSchema.options,
  'Deposit.declaration.detail.{}': Object.values(KoraDepositDeclarationSourceDetails).flatMap((fields) => fields.map(({ id }) => id)),
  '{}.singleDay': ['Deposit.declaration.title.v2', 'Deposit.declaration.bankWire.title'],
  'Deposit.methods.{}': ['your-methods', 'recommended', 'other'],
  'Deposit.refused.{}.title': ['DepositsRestricted', 'DepositBreak'],
  'Deposit.refused.{}.message': ['DepositsRestricted', 'DepositBreak'],
  'card-checkout.{}': ['card', 'challenge'],
  'card-checkout.{}.description': ['card', 'challenge'],
  'card-checkout.{}.{}': [...testCards.map((card) => ['card', card]), ...challengeAnswers.map((answer) => ['challenge', answer])],
  'payments.bank-account.{}': ['IBAN', 'BBAN', ...bankCodes],
  'payments.bank-account.{}.invalid': bankCodes,
  'payments.bank-account.format.{}': ['IBAN', 'IBANSWIFT', 'BBAN', 'BBANSORT', 'BBANBSB', 'BBANSWIFT'],
  'payments.withdraw.bank-account-verification.{}': ['automatic', 'manual'],
  'payments.withdraw.bank-account-verification.{}.description': ['automatic', 'manual'],
  'payments.verification.{}.{}.title': verificationStates,
  'payments.verification.{}.{}.description': verificationStates,
  'recurring.{}-payment.today': ['first', 'next', 'missed'],
  'recurring.{}-payment.tomorrow': ['first', 'next'],
  'recurring.{}-payment.date': ['first', 'next', 'missed'],
  // The service has these, and names the warning.
  'deposit-warning.{}.title': [],
  'deposit-warning.{}.body': [],
  'deposit-warning.{}.button': [],
  // A kind that has none goes without.
  'payments.method.{}.name.v2': [],
  'payments.method.{}.description': [],
};
