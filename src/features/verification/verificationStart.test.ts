import type { CustomerActivationState } from '@/core/schemas/activationState';
import type { ActivationTrigger } from '@/store/customer/customerCallbacks';
import { getVerificationEnds } from './verificationStart';

/** "ACTIVE id:VERIFIED poa:REQUIRED"; "!" after a status stands for feedback, "~" for a document that expires soon. */
function read(text: string): CustomerActivationState {
  const [status, ...documents] = text.split(' ');
  return {
    status: status as CustomerActivationState['status'],
    documents: Object.fromEntries(
      documents.map((document) => {
        const [, name = '', state, mark] = /^(\w+):(\w+)([!~]?)$/.exec(document) ?? [];
        const expiry = mark === '~' ? { expiresSoon: true, expiryDate: '2027-01-01' } : { expiresSoon: false };
        return [name, { status: state, feedback: mark === '!' ? 'BLURRED' : undefined, ...expiry }];
      }),
    ),
    idProvider: null,
  };
}

test.each<[trigger: ActivationTrigger, now: string, earlier: string | undefined, ends: string | undefined]>([
  ['user-action', 'PENDING_ACTIVATION id:REQUIRED poa:REQUIRED', undefined, 'id-upload pending-verification'],
  ['user-action', 'PENDING_ACTIVATION id:PROVIDED poa:REQUIRED', undefined, 'poa-upload pending-verification'],
  ['user-action', 'PENDING_ACTIVATION id:VERIFIED selfie:REQUIRED', undefined, 'id-upload pending-verification'],
  ['user-action', 'PENDING_ACTIVATION id:PROVIDED poa:PROVIDED', undefined, 'pending-verification pending-verification'],
  ['login', 'PENDING_ACTIVATION id:REQUIRED', undefined, undefined],
  ['user-action', 'ACTIVE id:VERIFIED poa:VERIFIED', undefined, undefined],
  ['user-action', 'ACTIVE id:VERIFIED~ poa:VERIFIED', undefined, 'id-upload id-submit'],
  ['user-action', 'ACTIVE id:REQUIRED poa:VERIFIED~', undefined, 'id-upload update-address-pending'],
  ['login', 'ACTIVE id:VERIFIED~ poa:VERIFIED', undefined, undefined],
  ['user-action', 'ACTIVE id:VERIFIED w8:PROVIDED!', undefined, 'sign-w8 sign-w8'],
  ['user-action', 'PENDING_ACTIVATION id:PROVIDED w8:PROVIDED!', undefined, 'sign-w8 pending-verification'],
  ['login', 'ACTIVE id:VERIFIED sow:REQUIRED w8:REQUIRED', 'ACTIVE id:VERIFIED sow:REQUIRED w8:REQUIRED', 'source-of-wealth-intro sign-w8'],

  // A message of the service leads nowhere twice.
  ['socket-update', 'ACTIVE poa:REQUIRED', 'ACTIVE poa:VERIFIED', 'poa-upload update-address-pending'],
  ['socket-update', 'ACTIVE poa:REQUIRED', 'ACTIVE poa:REQUIRED', undefined],
  ['socket-update', 'PENDING_ACTIVATION id:REQUIRED!', 'PENDING_ACTIVATION id:REQUIRED', 'id-upload pending-verification'],
  ['socket-update', 'ACTIVE id:VERIFIED', 'ACTIVE id:PROVIDED', 'id-update-success id-update-success'],
  ['socket-update', 'ACTIVE poa:VERIFIED', 'ACTIVE poa:PROVIDED', 'update-address-success update-address-success'],
  ['socket-update', 'ACTIVE id:VERIFIED', 'PENDING_ACTIVATION id:PROVIDED', undefined],
  ['socket-update', 'REJECTED id:VERIFIED', 'PENDING_ACTIVATION id:PROVIDED', 'rejected rejected'],
  ['return-from-background', 'REJECTED', 'REJECTED', undefined],
  ['user-action', 'REJECTED', 'REJECTED', 'rejected rejected'],
])('%s with "%s" after "%s" leads to %s', (trigger, now, earlier, expected) => {
  const isReadyToTrade = now.startsWith('ACTIVE');
  const request = { activationState: read(now), earlierState: earlier === undefined ? undefined : read(earlier), trigger, isReadyToTrade };
  const ends = getVerificationEnds({ ...request, accountType: 'LIVE' });
  expect(ends && `${ends.first} ${ends.last}`).toBe(expected);
  expect(getVerificationEnds({ ...request, accountType: 'DEMO' })).toBeUndefined();
});
