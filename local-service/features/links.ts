import { changeAndVerifyEmailWithToken, verifyEmailWithToken } from '@/features/authentication/emailVerificationCalls';
import { unpackInstrumentShareableUrl } from '@/features/instruments/unpackInstrumentShareableUrl';
import { Refusal, type Service } from '../service';
import { verifyEmail } from './passwords';

/** What links into the app stand for. */
export function answerLinks(service: Service): void {
  // Every link of an e-mail is good, but for the one whose token is "expired".
  for (const call of [verifyEmailWithToken, changeAndVerifyEmailWithToken]) {
    service.answerAnyone(call, ({ query }) => {
      const token = query.get('token') ?? '';
      if (token === 'expired') throw new Refusal(400, { code: 'InvalidVerificationToken' });
      verifyEmail(service, token);
    });
  }
  // A shared instrument is named as in "https://…/instruments/ISA/ALDR_EQ".
  service.answerAnyone(unpackInstrumentShareableUrl, ({ path }) => {
    const [, tradingType, ticker] = /^https?:.*\/(EQUITY|ISA|CFD|CRYPTO)\/(\w+)$/.exec(path.url) ?? [];
    if (!ticker) throw new Refusal(404, { code: 'NotFound' });
    return { ticker, tradingType: tradingType as 'EQUITY' };
  });
}
