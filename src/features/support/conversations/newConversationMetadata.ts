import { isConnectedToProdZendesk } from '@/core/api/apiConfiguration';
import { getReduxState } from '@/core/centralStore/centralStore';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { settings } from '@/core/util/buildSettings';
import { Versioning } from '@/core/util/versioning';
import { getDeviceBrand, getDeviceModelName } from '@/platform/device';
import { selectNativeConfig } from '@/store/customer/appSlice';
import { getCustomerState } from '@/store/customer/customer';
import { getPublicIP } from '../supportChatCalls';

/** In the order of their ids in the settings. */
const ticketFields = [
  'customerId',
  'dealer',
  'appVersion',
  'frontend',
  'deviceModel',
  'ip',
  'currentAccountType',
  'currentAccountId',
  'countryOfResidence',
] as const;

/** What whoever answers sees of the customer and their device. */
export async function getNewConversationMetadata(): Promise<Record<string, unknown>> {
  const { customerId, customerUuid, countryOfResidence, email, dealer, currentAccount } = getCustomerState();
  const ip = await getPublicIP.execute({});
  const device = [getDeviceBrand(), getDeviceModelName(), getReduxState(selectNativeConfig).deviceId];
  const values: Record<(typeof ticketFields)[number], string | undefined> = {
    customerId: customerId?.toString(),
    dealer,
    appVersion: Versioning.appVersion,
    frontend: 'android',
    deviceModel: device.filter(Boolean).join(' - '),
    ip: ip.ok ? ip.data : undefined,
    currentAccountType: currentAccount?.tradingType,
    currentAccountId: currentAccount?.id.toString(),
    countryOfResidence,
  };
  const ids = settings.supportTicketFieldIds[isConnectedToProdZendesk() ? 'prod' : 'dev'].split(',');
  const fields = ticketFields.flatMap((field, index) =>
    ids[index] && values[field] ? [[`dataCapture.ticketField.${ids[index]}`, values[field]]] : [],
  );
  return {
    customerId,
    customerUuid,
    countryOfResidence,
    supportLinkTextConverter: true,
    supportAgentChatClose: true,
    'dataCapture.systemField.requester.email': email ?? appLocalStorage.get('lastLogInEmail'),
    ...Object.fromEntries(fields),
  };
}
