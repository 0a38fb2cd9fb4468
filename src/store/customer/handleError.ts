import {
  type CommonErrorReaction,
  getExceptionName,
  getExceptionValues,
  hasSessionEnded,
  isApiError,
  isOutcomeUnknown,
  setCommonErrorReaction,
} from '@/core/api/endpointErrors';
import { getUpdatePrompt } from '@/core/api/endpointLogging';
import { refetchAll } from '@/core/api/queryCache';
import { dispatch } from '@/core/centralStore/centralStore';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate, translateIfComplete } from '@/core/l10n/translate';
import { explainMissingCode } from '@/core/layout/explainMissingCode';
import { TwoFactorAuthErrorSchema } from '@/core/schemas/twoFactorAuth';
import { showAlert } from '@/core/ui/components/alerts';
import { setHeldBackReaction, setWithoutAppReaction } from '@/core/util/openUrl';
import { reportError } from '@/core/util/reportError';
import { uncapitalise } from '@/core/util/text';
import { isMissingScript } from '@/platform/appScripts';
import { getIsOnline } from '@/platform/network';
import { appSlice } from './appSlice';
import { getCustomerIsLoggedIn } from './customer';

type Failure = Parameters<CommonErrorReaction>[0];
/** Gets the service's answer. */
type Reaction = (info: unknown) => void;

const reactions = new Map<string, Reaction>();

/**
 * A feature's own reaction to an exception of the service, wherever that comes up. Register it with the feature, or while
 * something is on display that can tell it: the returned function ends it.
 */
export function setExceptionReaction(name: string, react: Reaction): () => void {
  reactions.set(name, react);
  return () => void (reactions.get(name) === react && reactions.delete(name));
}

const onDisplay = new Set<string>();

/** Ten requests that fail together say it once. */
function showOnce(title: string, message?: string): void {
  if (onDisplay.has(title)) return;
  onDisplay.add(title);
  const forget = () => void onDisplay.delete(title);
  // It fades out after the press, and the next failure may come sooner.
  showAlert({ title, message, zIndex: 'max', buttons: [{ text: translate('UIControls.OK'), onPress: forget }], onWillClose: forget });
}

const showNoConnection = () => showOnce(translate('ApplicationManager.noConnectionTitle'));

/** Which failure gets which reaction: the first that fits. */
function react({ error, text, isWrite, isIdempotent }: Failure): void {
  if (text) return showOnce(text);
  if (!error) return showOnce(translate('social.error.unknown'));
  const { statusCode, info } = error;
  const name = getExceptionName(info) ?? '';

  const reaction = reactions.get(String(error.type)) ?? reactions.get(name);
  if (reaction) return reaction(info);
  // The question for it is on display already.
  if (TwoFactorAuthErrorSchema.safeParse(info).success) return;
  // They may have put it off before.
  const updatePrompt = getUpdatePrompt(info);
  if (updatePrompt) return void dispatch(appSlice.actions.showUpdateAppVersion(updatePrompt));
  // The session is being renewed, and covers the app.
  if (hasSessionEnded(error) && getCustomerIsLoggedIn()) return;
  if (name === 'offline') return showNoConnection();
  const isInDoubt = isWrite && isOutcomeUnknown(error) && getCustomerIsLoggedIn();
  if (isInDoubt) {
    refetchAll();
    // Told that it failed, the customer might order or pay a second time.
    if (!isIdempotent) return showOnce(translate('Error.noAnswer'), translate('Error.noAnswer.check'));
  }
  if (statusCode === null && !getIsOnline()) return showNoConnection();
  // Sent once more, it would be no smaller.
  if (statusCode === 413) return showOnce(translate('Error.tooLarge'));
  // Trying again wouldn't help: another device, or the service, was first.
  const { message, ...values } = getTextValues(info);
  const isGone = name.endsWith('NotFound') || (statusCode === 404 && !name && !message);
  if (isGone && isWrite) refetchAll();
  // The community's refusals have no other name than their message.
  const own = [`BusinessException.${uncapitalise(name)}`, `social.error.${message}`];
  const title = translateIfComplete([...own, isGone ? 'social.post.gone' : 'social.error.unknown'], values) ?? '';
  showOnce(title, isInDoubt ? translate('Error.noAnswer.repeat') : undefined);
}

/** What the service says of its refusal, as texts can take it. */
function getTextValues(info: unknown): Record<string, string> {
  const format = NumberFormatters.localised.number['keep-precision'](getCurrentTranslationLanguageCode());
  return Object.fromEntries(
    Object.entries(getExceptionValues(info)).flatMap(([name, value]) => {
      if (typeof value === 'number') return [[name, format(value)]];
      return typeof value === 'string' ? [[name, value]] : [];
    }),
  );
}

function reactSafely(reaction: () => void): void {
  try {
    reaction();
  } catch (error) {
    reportError(error, 'Reaction to an error');
    showOnce(translate('social.error.unknown'));
  }
}

/** Tells the customer what went wrong, whatever was caught. Never throws. */
export function handleError(error: unknown): void {
  if (isApiError(error)) return reactSafely(error.handle);
  reportError(error, 'Caught');
  if (isMissingScript(error)) return void explainMissingCode();
  reactSafely(() => react({}));
}

/** Called once at start-up. */
export function startHandlingErrors(): void {
  setCommonErrorReaction((failure) => reactSafely(() => react(failure)));
  setWithoutAppReaction((contact) => showOnce(translate('Error.noApp', { contact })));
  setHeldBackReaction(
    (attempt) =>
      new Promise((resolve) =>
        showAlert({
          title: translate('Error.heldBack'),
          buttons: [
            { text: translate('UIControls.cancel'), style: 'cancel' },
            { text: translate('Error.heldBack.open'), onPress: () => resolve(attempt()) },
          ],
          onWillClose: () => resolve(undefined),
        }),
      ),
  );
}
