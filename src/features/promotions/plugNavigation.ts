import { createEndpoint } from '@/core/api/createEndpoint';
import type { Method } from '@/core/api/endpointTypes';
import { translate } from '@/core/l10n/translate';
import { showToast } from '@/core/ui/components/showToast';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { reportError } from '@/core/util/reportError';
import { type Result, err, ok } from '@/core/util/result';
import { getAccountTradingType, getAccountType } from '@/store/customer/customer';
import { switchAccount } from '@/store/session/switchAccount';
import { plugFlyout, plugScreen, storyScreen } from './plugs/plugScreens';
import { GenericPlugSchema, type PlugNavigation, type PlugNavigationEndpoint, isStoryPlugParams } from './plugSchemas';
import { type PlugNavigationHandler, plugsGlobalConfigStore } from './plugsConfiguration';

const sourceUI = 'plug';

/** Reported, and done with: else who can't send the plug away would be stuck in it. */
function giveUp(problem: string): Result {
  reportError(new Error(problem), 'What a plug leads to');
  return ok();
}

async function goToAccount({ tradingType, subSystem }: PlugNavigation): Promise<boolean> {
  const current = { tradingType: getAccountTradingType(), subSystem: getAccountType() };
  const next = { tradingType: tradingType ?? current.tradingType, subSystem: subSystem ?? current.subSystem };
  if (!next.tradingType || !next.subSystem) return false;
  if (next.tradingType === current.tradingType && next.subSystem === current.subSystem) return true;
  return switchAccount({ type: 'by-trading-type', tradingType: next.tradingType, subSystem: next.subSystem, sourceUI });
}

async function callService({ method, path }: PlugNavigationEndpoint): Promise<Result<unknown, unknown>> {
  // Anything else would take the session to another host.
  if (!/^\/(?![/\\])/.test(path)) return giveUp(`No path of the service: ${path}`);
  const access = method === 'GET' || method === 'HEAD' ? 'read' : 'write';
  const endpoint = createEndpoint({ access, route: { name: 'plugNavigation', method: method as Method, path } });
  const result = await endpoint.execute({});
  if (!result.ok) result.error.handle();
  return result;
}

function getTargetHandler(navigation: PlugNavigation, isOnPage: boolean): PlugNavigationHandler | undefined {
  const { screen, payload } = navigation;
  switch (screen) {
    case undefined:
      return undefined;
    case 'link':
      return async () => {
        if ((await openUrlInBrowser(String(payload?.url))) === false) showToast(translate('notifications.navigation.failed'));
        return ok();
      };
    case 'plug':
      return async () => {
        const plug = GenericPlugSchema.safeParse(payload);
        if (!plug.success) return giveUp(plug.error.message);
        if (!isOnPage) return plugScreen.open({ plug: plug.data }, { strategy: 'modal' });
        return (await plugFlyout.open({ plug: plug.data })) ? ok() : err('refused');
      };
    case 'story':
      return async () =>
        isStoryPlugParams(payload) ? storyScreen.open({ pages: payload.pages }, { strategy: 'modal' }) : giveUp('No story');
    default:
      return plugsGlobalConfigStore.get().getPlugCustomNavigationHandler(navigation);
  }
}

/** `isOnPage`: what was pressed stands on a page, so that a plug may come as a sheet over that. */
export function getPlugNavigationHandler(navigation: PlugNavigation, { isOnPage = false } = {}): PlugNavigationHandler | undefined {
  const { tradingType, subSystem, endpoint } = navigation;
  const open = getTargetHandler(navigation, isOnPage);
  if (!tradingType && !subSystem && !endpoint) return open;
  return async () => {
    if (!(await goToAccount(navigation))) return err('refused');
    const answer = endpoint && (await callService(endpoint));
    if (answer?.ok === false) return answer;
    return (await open?.()) ?? ok();
  };
}
