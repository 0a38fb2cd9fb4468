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
import { Refusal, type Service, type Session } from '../service';

const refuseAs = (type: string) => new Refusal(400, { code: 'BusinessException', context: { type } });

/** Who confirms what is sensitive gets a token for it: by their password, or by what only their device can sign. */
export function answerPasscode(service: Service): void {
  const getDevice = ({ customer, deviceId }: Session) => `${customer.id} ${deviceId}`;
  const publicKeys = new Map<string, string>();
  const challenges = new Map<string, string>();
  const authorise = (reason: AuthenticationReason) => ({ token: randomUUID(), timeOfExpiry: service.now() + 5 * Time.MINUTE, reason });

  service.answer(useAuthoriseWithCredentialsEndpoint, ({ customer, body: { username, password, reason } }) => {
    if (username !== customer.email || password !== customer.password) throw new Refusal(403, { code: 'InvalidCredentials' });
    return authorise(reason);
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
    challenges.delete(device);
    if (!publicKey) throw refuseAs('PublicKeyMissing');
    const { text, shift } = settings.authorisationChallenge;
    const message = createHash('md5')
      .update(caesar(challenge + text, shift))
      .digest('hex');
    const isSigned = challenge !== undefined && createVerify('RSA-SHA256').update(message).verify(publicKey, signature, 'base64');
    if (!isSigned) throw refuseAs('InvalidSignature');
    return authorise(reason);
  });

  service.answer(useChangePasscodePreferences, () => undefined);
}
