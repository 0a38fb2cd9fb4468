import { changeAndVerifyEmailWithToken, verifyEmailWithToken } from '@/features/authentication/emailVerificationCalls';
import { Refusal, type Service } from '../service';

/** Every link of an e-mail is good, but for the one whose token is "expired". */
export function answerEmailVerification(service: Service): void {
  for (const call of [verifyEmailWithToken, changeAndVerifyEmailWithToken]) {
    service.answerAnyone(call, ({ query }) => {
      if (query.get('token') === 'expired') throw new Refusal(400, { code: 'InvalidVerificationToken' });
    });
  }
}
