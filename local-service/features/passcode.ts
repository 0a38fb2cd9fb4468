/*
 * Hands out tokens that confirm a sensitive step, and checks them when they come back. A customer
 * gets one for their credentials, or for signing a challenge with the key registered for their
 * device; that second way needs the key first, then a challenge, then the signature. Tokens are
 * kept for the whole module, so checkAuthorisation finds them from outside, while keys and
 * challenges belong to one call of answerPasscode.
 */
import { createHash, createVerify, randomUUID } from 'node:crypto';
import { settings } from '@/core/util/buildSettings';
import { caesar } from '@/core/util/text';
import { Time } from '@/core/util/time';
import {
  type AuthenticationReason,
  useAuthoriseBiometricSignatureEndpoint,
  useAuthoriseWithCredentialsEndpoint,
  useGetAuthorizationChallengeEndpoint,
  useSetBiometricRSAPublicKeyEndpoint,
} from '@/features/authentication/localAuthenticationEndpoints';
import { useChangePasscodePreferences } from '@/features/authentication/passcodeEndpoints';
import type { Customer } from '../customers';
import { Refusal, type Service, type Session } from '../service';

const refuseAs = (type: string) => new Refusal(400, { code: 'BusinessException', context: { type } });

const authorisations = new Map<string, { customer: Customer; reason: AuthenticationReason; timeOfExpiry: number }>();

/** Refuses a token that wasn't given to this customer for this. */
export function checkAuthorisation(service: Service, customer: Customer, token: string, reason: AuthenticationReason): void {
  const given = authorisations.get(token);
  // An unknown token gives undefined, which is not the customer either, so it takes the same way
  // out. Checking doesn't use a token up: it serves until its time of expiry.
  if (given?.customer !== customer || given.reason !== reason || given.timeOfExpiry < service.now())
    throw new Refusal(403, { code: 'InvalidAuthorisation' });
}

/** Who confirms what is sensitive gets a token for it: by their password, or by what only their device can sign. */
export function answerPasscode(service: Service): void {
  // Key and challenge are kept per customer and device, so a second device of the same customer
  // has to register a key of its own.
  const getDevice = ({ customer, deviceId }: Session) => `${customer.id} ${deviceId}`;
  const publicKeys = new Map<string, string>();
  const challenges = new Map<string, string>();
  const authorise = (customer: Customer, reason: AuthenticationReason) => {
    const token = randomUUID();
    const timeOfExpiry = service.now() + 5 * Time.MINUTE;
    authorisations.set(token, { customer, reason, timeOfExpiry });
    return { token, timeOfExpiry, reason };
  };

  service.answer(useAuthoriseWithCredentialsEndpoint, ({ customer, body: { username, password, reason } }) => {
    if (username !== customer.email || password !== customer.password) throw new Refusal(403, { code: 'InvalidCredentials' });
    return authorise(customer, reason);
  });

  service.answer(useSetBiometricRSAPublicKeyEndpoint, ({ session, body }) => void publicKeys.set(getDevice(session), body.publicKey));

  service.answer(useGetAuthorizationChallengeEndpoint, ({ session }) => {
    const value = randomUUID();
    challenges.set(getDevice(session), value);
    return { value };
  });

  service.answer(useAuthoriseBiometricSignatureEndpoint, ({ session, body: { signature, reason } }) => {
    const device = getDevice(session);
    const [publicKey, challenge] = [publicKeys.get(device), challenges.get(device)];
    // Removed before anything is checked: a challenge serves one attempt, and after a failed one
    // the client has to ask for another.
    challenges.delete(device);
    if (!publicKey) throw refuseAs('PublicKeyMissing');
    const { text, shift } = settings.authorisationChallenge;
    // What is signed is this hex digest as text, not the challenge itself. The client must join,
    // shift and hash in the same order, or the signature doesn't match.
    const message = createHash('md5')
      .update(caesar(challenge + text, shift))
      .digest('hex');
    const isSigned = challenge !== undefined && createVerify('RSA-SHA256').update(message).verify(publicKey, signature, 'base64');
    if (!isSigned) throw refuseAs('InvalidSignature');
    return authorise(session.customer, reason);
  });

  service.answer(useChangePasscodePreferences, () => undefined);
}
