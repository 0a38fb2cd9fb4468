/*
 * Answers the endpoints for passwords and for the verification of e-mail addresses, and exports
 * the checks that these share with other features. Recovery takes two requests: the first puts the
 * customer into a set held in memory, the second is accepted only for somebody in that set and
 * takes them out again.
 */
import { changeEmailAndResendVerification, resendVerificationEmail } from '@/features/authentication/emailVerificationCalls';
import { useChangePasswordMutation, useResetPasswordMutation } from '@/features/authentication/passwordEndpoints';
import { isAcceptablePassword } from '@/features/authentication/passwordRules';
import { useRecoverPasswordMutation } from '@/features/authentication/useRecoverPasswordMutation';
import { useCheckIfPasswordIsLeaked, useCheckPasswordStatus } from '@/features/authentication/vulnerablePasswordCheck';
import { accountProgressWsClient } from '@/store/onboarding/accountProgress';
import type { Customer } from '../customers';
import { Refusal, type Service } from '../service';

const LEAKED_PASSWORD = 'Password1';

/**
 * The given address is trimmed and lower-cased but the stored one is compared as it is, so a
 * customer stored with capitals would not be found.
 */
export const findCustomer = ({ customers }: Service, email: string): Customer | undefined =>
  customers.find((customer) => customer.email === email.trim().toLowerCase());

export function refuseBadPassword(password: string): void {
  // Comes before the general rules, so that the leaked password gets its own code whatever those
  // rules say of it.
  if (password === LEAKED_PASSWORD) throw new Refusal(400, { code: 'VulnerablePasswordError' });
  if (!isAcceptablePassword(password)) throw new Refusal(400, { code: 'UnacceptablePassword' });
}

export function refuseTakenEmail(service: Service, email: string): void {
  // The customer's own present address counts as taken too.
  if (findCustomer(service, email)) throw new Refusal(409, { code: 'EmailAlreadyExists' });
}

/** No e-mail is sent here: the address itself is the token of the links in it. */
export function verifyEmail(service: Service, token: string): void {
  const customer = findCustomer(service, token);
  // An unknown address, or a customer without progress, is passed over without an error and
  // without an event.
  if (!customer?.progress) return;
  customer.progress.emailVerificationStatus = 'VERIFIED';
  service.socket.emitToCustomer(customer.id, accountProgressWsClient, 'customer-email-verified', {});
}

export function answerPasswords(service: Service): void {
  /** Who has asked for a new password. */
  const recovering = new Set<Customer>();

  service.answerAnyone(useCheckIfPasswordIsLeaked, ({ body }) => ({ leaked: body.password === LEAKED_PASSWORD }));
  service.answer(useCheckPasswordStatus, ({ customer }) => ({ leaked: customer.password === LEAKED_PASSWORD }));

  service.answer(useChangePasswordMutation, ({ customer, body: { currentPassword, newPassword } }) => {
    if (customer.password !== currentPassword) throw new Refusal(403, { code: 'InvalidPassword' });
    refuseBadPassword(newPassword);
    customer.password = newPassword;
  });

  // The answer doesn't tell who is a customer.
  service.answerAnyone(useRecoverPasswordMutation, ({ body }) => {
    const customer = findCustomer(service, body.email);
    if (customer) recovering.add(customer);
  });
  service.answerAnyone(useResetPasswordMutation, ({ body: { token, newPassword } }) => {
    const customer = findCustomer(service, token);
    if (!customer || !recovering.has(customer)) throw new Refusal(400, { code: 'InvalidPasswordRecoveryToken' });
    // A refusal here leaves the customer in the set, so they can try a better password with the
    // same token.
    refuseBadPassword(newPassword);
    customer.password = newPassword;
    recovering.delete(customer);
  });

  service.answer(resendVerificationEmail, () => undefined);
  service.answer(changeEmailAndResendVerification, ({ customer, body }) => {
    refuseTakenEmail(service, body.email);
    // Stored in lower case because that is how findCustomer compares.
    customer.email = body.email.toLowerCase();
  });
}
