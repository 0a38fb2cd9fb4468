import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createEndpointErrorDescriptor } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import { businessException } from '@/core/schemas/exceptions';
import { showAlert } from '@/core/ui/components/alerts';
import { FundIsaResidencyChanged, FundSippResidencyChanged, IsaInactive, IsaLimitExceeded, SippAgeLimitExceeded } from './isaErrors';
import { PaymentsFrontendSchema } from './paymentFrontend';

/** Whoever gets it has the customer declare where the money comes from. */
export const KoraDepositDeclarationRequired = createEndpointErrorDescriptor({
  schema: businessException('KoraDepositDeclarationRequired'),
});

const refuse = (type: 'DepositsRestricted' | 'DepositBreak') =>
  createEndpointErrorDescriptor({
    schema: businessException(type),
    handle: () => showAlert({ title: translate(`Deposit.refused.${type}.title`), message: translate(`Deposit.refused.${type}.message`) }),
  });
export const DepositsRestricted = refuse('DepositsRestricted');
/** The customer asked for a time without deposits. */
export const DepositBreak = refuse('DepositBreak');

/** Whether so much may be paid in now. Asked right before the money moves. */
export const useDepositRestrictionsCheck = createUseMutationEndpoint({
  endpoint: {
    access: 'read',
    route: {
      name: 'depositRestrictionsCheck',
      method: 'POST',
      path: '/rest/v1/deposit-checks/restrictions',
      payload: { body: z.object({ amount: z.number(), source: PaymentsFrontendSchema }) },
      errors: {
        KoraDepositDeclarationRequired,
        DepositsRestricted,
        DepositBreak,
        IsaInactive,
        IsaLimitExceeded,
        FundIsaResidencyChanged,
        SippAgeLimitExceeded,
        FundSippResidencyChanged,
      },
    },
  },
});
