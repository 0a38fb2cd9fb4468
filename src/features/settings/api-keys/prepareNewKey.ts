import {
  MaxPublicApiTokensCount,
  explainTokensLimit,
  useGetPublicApiAvailableTokenPermissions,
  useGetPublicApiTokens,
} from '../publicApiEndpoints';

/** Whether the customer may make another key. The rights that it can have are there by then. */
export async function prepareNewKey(): Promise<boolean> {
  const count = useGetPublicApiTokens.getData({})?.tokens?.length ?? 0;
  if (count >= MaxPublicApiTokensCount) {
    explainTokensLimit();
    return false;
  }
  const permissions = await useGetPublicApiAvailableTokenPermissions.execute({});
  if (!permissions.ok) permissions.error.handle();
  return permissions.ok;
}
