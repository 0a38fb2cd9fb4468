import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { core } from '@/core/registerCore';
import * as fetching from '@/features/social/fetchSocialPies';
import { social } from '@/features/social/registerSocial';
import { sharedPieScreen } from '@/features/social/sharedPieScreen';
import * as customer from '@/store/customer/customer';
import * as records from '@/store/customer/customerRecords';
import { store } from '@/store/registerStore';
import * as switching from '@/store/session/switchAccount';
import { openPieByPublicId } from './openPieByPublicId';

beforeAll(() => void createCentralStore(core, store, social));

test.each([
  [true, 1],
  [false, 0],
])('from a CFD account a shared pie opens only in one that can copy it: switched %s', async (isThere, opened) => {
  jest.spyOn(customer, 'getAccountTradingType').mockReturnValue('CFD');
  jest.spyOn(records, 'retrieveCustomerAccounts').mockResolvedValue({
    ok: true,
    data: { LIVE: [{ id: 1, type: 'LIVE', tradingType: 'EQUITY' }], DEMO: [] },
  } as never);
  jest.spyOn(switching, 'switchAccount').mockResolvedValue(isThere);
  jest.spyOn(fetching, 'fetchAndConsumeSharedPie').mockResolvedValue({ id: 7 } as never);
  const open = jest
    .spyOn(sharedPieScreen, 'open')
    .mockReset()
    .mockResolvedValue(undefined as never);
  await openPieByPublicId('abc');
  expect(open).toHaveBeenCalledTimes(opened);
});
