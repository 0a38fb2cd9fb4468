import { type Result, err, ok } from '@/core/util/result';
import { followPress } from '@/core/util/unansweredPresses';
import { forgetBankVisit, rememberBankVisit } from './bankVisit';
import { trueLayerAuthExternalRedirectFlyout } from './instant-banking/externalRedirectFlyouts';
import { handlePaymentsRedirectAction } from './instant-banking/handlePaymentsRedirectAction';
import { isTrueLayerAuthCallbackUrl } from './instant-banking/trueLayerReturn';
import { withSecondFactor } from './secondFactor';
import {
  useGetTrueLayerVerifyBankAccountAuthoriseUrl,
  useGetTrueLayerWithdrawalAuthoriseUrl,
  useTrueLayerAuthoriseDeposit,
} from './trueLayerEndpoints';

export type TrueLayerAuth = { providerId: string } & (
  | { type: 'add-bank-account-for-deposit' | 'add-bank-account-for-withdrawal' }
  | { type: 'verify-bank-account'; bankAccountId: string }
);

function getPage(auth: TrueLayerAuth) {
  const body = { providerId: auth.providerId };
  if (auth.type === 'verify-bank-account')
    return useGetTrueLayerVerifyBankAccountAuthoriseUrl.execute({ path: { bankAccountId: auth.bankAccountId }, body });
  return auth.type === 'add-bank-account-for-deposit'
    ? useTrueLayerAuthoriseDeposit.execute({ body })
    : useGetTrueLayerWithdrawalAuthoriseUrl.execute({ body });
}

type Failure = Extract<Awaited<ReturnType<typeof getPage>>, { ok: false }>['error'];

/**
 * Has the customer's bank let an account be seen. "cancel" when they left: that needs no words. Some returns don't say whether they agreed:
 * of who went back without an answer, or alone.
 */
export async function executeTrueLayerAuth(
  auth: TrueLayerAuth,
): Promise<Result<{ authorised: boolean | undefined; refusalReason?: string }, 'cancel' | Failure>> {
  const page = await followPress(() => withSecondFactor(() => getPage(auth)));
  if (!page) return err('cancel');
  if (!page.ok) return page;
  const outcome = await handlePaymentsRedirectAction(
    { url: page.data.redirectUrl },
    {
      isCallbackUrl: isTrueLayerAuthCallbackUrl,
      onDidLeave: () =>
        rememberBankVisit(
          auth.type === 'verify-bank-account' ? { purpose: auth.type, bankAccountId: auth.bankAccountId } : { purpose: auth.type },
        ),
      onDidStay: forgetBankVisit,
    },
    trueLayerAuthExternalRedirectFlyout,
  );
  if (!outcome.ok) return err(outcome.error);
  forgetBankVisit();
  const { authorised, refusalReason } = outcome.data.queryParams;
  return ok({ authorised: authorised === undefined ? undefined : authorised !== 'false', refusalReason });
}
