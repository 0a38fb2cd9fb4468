import { startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { followPress } from '@/core/util/unansweredPresses';
import { useGetAccountBeneficiaries, useGetAccountBeneficiariesStatus } from './beneficiaryEndpoints';
import { accountBeneficiariesDashboardScreen, accountBeneficiariesIntroScreen } from './dashboard/beneficiaryScreens';

/** The way into the beneficiaries of a pension. */
export const openAccountBeneficiaries = (showLoader: boolean): Promise<void> =>
  followPress(async (isAbandoned) => {
    const stopLoader = showLoader ? startGlobalLoaderDebounced('with-mask', 500) : undefined;
    useGetAccountBeneficiaries.invalidate({});
    const result = await useGetAccountBeneficiariesStatus.execute({}, { staleAfterMs: 0 });
    stopLoader?.();
    if (isAbandoned()) return;
    if (!result.ok) return result.error.handle();
    await (result.data.status === 'no-data' ? accountBeneficiariesIntroScreen : accountBeneficiariesDashboardScreen).open();
  });
