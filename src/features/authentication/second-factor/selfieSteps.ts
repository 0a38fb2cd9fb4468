import type { EndpointError, ErrorDescriptors } from '@/core/api/endpointTypes';
import { type Result, ok } from '@/core/util/result';
import { type OnfidoStartData, getIdentityCheckApplicationId } from '@/features/verification/onfidoStartData';
import {
  useInitializeFourthlineReauthWithSession,
  useInitializeFourthlineReauthWithoutSession,
  useInitializeOnfidoReauthWithSession,
  useInitializeOnfidoReauthWithoutSession,
  useStartSelfieCheckReauthWithSession,
  useStartSelfieCheckReauthWithoutSession,
  useValidateSelfieReauth,
} from '../twoFactorSelfieEndpoints';
import { type TwoFactorQuestion, getCredentials } from './twoFactorQuestion';

type Failure = EndpointError<ErrorDescriptors>;

export type PreparedSelfieCheck = (
  | { provider: 'ONFIDO'; startData: OnfidoStartData }
  | { provider: 'FOURTHLINE'; validationCode: string }
) & {
  /** Names the check of a log-in. */
  selfieCheckReference?: string;
};

/** Gets what the provider's check starts from. Every provider but one takes the same way. */
export async function prepareSelfieCheck({ demand, logInConfig }: TwoFactorQuestion): Promise<Result<PreparedSelfieCheck, Failure>> {
  const credentials = logInConfig && getCredentials(logInConfig);
  if (demand.verificationProvider === 'FOURTHLINE') {
    const result = credentials
      ? await useInitializeFourthlineReauthWithoutSession.execute({ body: credentials })
      : await useInitializeFourthlineReauthWithSession.execute({});
    return result.ok ? ok({ provider: 'FOURTHLINE', ...result.data }) : result;
  }
  const applicationId = getIdentityCheckApplicationId();
  if (!credentials) {
    const result = await useInitializeOnfidoReauthWithSession.execute({ body: { applicationId } });
    return result.ok ? ok({ provider: 'ONFIDO', startData: result.data }) : result;
  }
  const result = await useInitializeOnfidoReauthWithoutSession.execute({ body: { applicationId, ...credentials } });
  if (!result.ok) return result;
  const { selfieCheckReference, ...startData } = result.data;
  return ok({ provider: 'ONFIDO', startData, selfieCheckReference });
}

/** Has the service look at the selfie. False while it can't say yet whose it is. */
export async function submitSelfieCheck(
  { demand, logInConfig }: TwoFactorQuestion,
  selfieCheckReference = '',
): Promise<Result<boolean, Failure>> {
  const { verificationProvider } = demand;
  if (!logInConfig) {
    const result = await useStartSelfieCheckReauthWithSession.execute({ body: { verificationProvider } });
    return result.ok ? ok(true) : result;
  }
  const credentials = getCredentials(logInConfig);
  const result = await useStartSelfieCheckReauthWithoutSession.execute({
    body: { ...credentials, selfieCheckReference, verificationProvider },
  });
  return result.ok ? useValidateSelfieReauth.execute({ body: credentials }) : result;
}
