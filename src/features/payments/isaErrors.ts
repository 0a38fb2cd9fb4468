import { z } from 'zod';
import { createEndpointErrorDescriptor } from '@/core/api/endpointErrors';
import { businessException } from '@/core/schemas/exceptions';
import { spawnSafe } from '@/core/util/spawnSafe';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { IsaAllowanceAmountsSchema, type IsaAllowanceTradingType, IsaAllowanceTradingTypeSchema, useGetIsaAllowance } from './isaAllowance';

// Why money can't go into an ISA or a pension.

/** Whoever gets it opens the renewal of the ISA's declaration. */
export const IsaInactive = createEndpointErrorDescriptor({
  schema: z.union([businessException('IsaInactive'), businessException('IsaAccountNotFound')]),
});

/** `getCurrency` gives that of the ISA, in which its rest is told. */
export const describeIsaLimit = (getCurrency: (tradingType: IsaAllowanceTradingType) => string | undefined) =>
  createEndpointErrorDescriptor({
    schema: businessException('IsaLimitExceeded', { remaining: IsaAllowanceAmountsSchema, tradingType: IsaAllowanceTradingTypeSchema }),
    handle({ context: { remaining, tradingType } }) {
      const known = useGetIsaAllowance.getData({})?.totalAccountRemaining[tradingType];
      if (known !== remaining[tradingType]) useGetIsaAllowance.invalidate({});
      spawnSafe('ISA limit', () =>
        import('./showIsaLimitExceededAlert').then((module) =>
          module.showIsaLimitExceededAlert(tradingType, remaining, getCurrency(tradingType)),
        ),
      );
    },
  });
export const IsaLimitExceeded = describeIsaLimit(getAccountCurrencyCode);

export const FundIsaResidencyChanged = createEndpointErrorDescriptor({ schema: businessException('FundIsaResidencyChanged') });
export const SippAgeLimitExceeded = createEndpointErrorDescriptor({ schema: businessException('SippAgeLimitExceeded') });
export const FundSippResidencyChanged = createEndpointErrorDescriptor({ schema: businessException('FundSippResidencyChanged') });
