import { z } from 'zod';
import { type TwoFactorAuthError, TwoFactorAuthErrorSchema } from '@/core/schemas/twoFactorAuth';
import { type GetElapsed, startTiming } from '@/core/util/elapsed';
import { maskSecrets } from '@/core/util/maskSecrets';
import { type SessionStamp, getSessionStamp } from '@/core/util/session';
import { Time } from '@/core/util/time';
import { isDevServer } from './apiConfiguration';
import { registerExecuteErrorCallback } from './createEndpoint';
import { setUnreadableAnswerReporter } from './executeRequest';
import { setDefaultDebugLogVerbosity, setFetchToCurlTransformer } from './logExecution';
import type { HttpAnswer, HttpRequest } from './sendRequest';
import { useSubmitErrorReportEndpoint } from './useSubmitErrorReportEndpoint';

const DeprecatedAppVersionEndpointErrorSchema = z
  .object({
    code: z.literal('DeprecatedAppVersion'),
    localisationKey: z.string().optional().catch(undefined),
    localisationParams: z.record(z.string(), z.coerce.string()).optional().catch(undefined),
  })
  .transform(({ localisationKey: descriptionLocalisationKey, localisationParams: descriptionLocalisationParams }) => ({
    isAppVersionUnsupported: false,
    descriptionLocalisationKey,
    descriptionLocalisationParams,
  }));
type UpdatePrompt = z.infer<typeof DeprecatedAppVersionEndpointErrorSchema>;

/** What the customer is told where only a newer app gets an answer; nothing for any other failure. */
export const getUpdatePrompt = (info: unknown): UpdatePrompt | undefined => DeprecatedAppVersionEndpointErrorSchema.safeParse(info).data;

let getSinceTold: GetElapsed = () => Infinity;

/** The routes for which the customer left the question for a second factor, and in which session. */
const left = new Map<string, SessionStamp>();

/** For whoever presses "Try again". */
export function tellAgain(): void {
  getSinceTold = () => Infinity;
  left.clear();
}

type Reactions = {
  /** Opens the update-app prompt. */
  showUpdateAppVersion: (prompt: UpdatePrompt) => void;
  /** Asks for a second factor that the request's caller doesn't handle; true once it was given. */
  handleTwoFactorAuthenticationRequiredError: (demand: TwoFactorAuthError) => Promise<boolean>;
};

export const endpointLogging = {
  /** Called once by the start-up, which knows the rooms above. */
  init({ showUpdateAppVersion, handleTwoFactorAuthenticationRequiredError }: Reactions): void {
    setFetchToCurlTransformer(renderAsCurl);
    setDefaultDebugLogVerbosity(isDevServer() ? 'full' : 'none');

    setUnreadableAnswerReporter(submitErrorReport);

    registerExecuteErrorCallback(({ info: { config, error } }) => {
      const prompt = getUpdatePrompt(error.info);
      // Screens ask again by themselves: whoever puts the notice off, or leaves the question, would never get past it.
      if (prompt && getSinceTold() > Time.HOUR) {
        getSinceTold = startTiming();
        showUpdateAppVersion(prompt);
      }
      const { name, errors = {} } = config.route;
      const isLeftToCaller = Object.values(errors).some(({ schema }) => schema === TwoFactorAuthErrorSchema);
      const demand = isLeftToCaller ? undefined : TwoFactorAuthErrorSchema.safeParse(error.info);
      const session = getSessionStamp();
      if (!demand?.success) return;
      const ask = () =>
        void handleTwoFactorAuthenticationRequiredError(demand.data).then((isGiven) => (isGiven ? left.clear() : left.set(name, session)));
      // What a press asked for is handled by it.
      if (config.access === 'read' && left.get(name) === session) error.handle = ask;
      else ask();
    });
  },
};

/** The client never sees its cookies, and no secret is shown. */
function renderAsCurl({ method, url, headers, body }: HttpRequest): string {
  const quote = (text: string) => `'${text.replaceAll("'", "'\\''")}'`;
  const parts = Object.entries(maskSecrets(headers)).map(([name, value]) => `-H ${quote(`${name}: ${value}`)}`);
  if (body) parts.push(typeof body === 'string' ? `--data-raw ${quote(maskSecrets(body))}` : '--form …');
  return [`curl -X ${method} ${quote(maskSecrets(url))}`, ...parts].join(' ');
}

function submitErrorReport({ url, method, headers, body }: HttpRequest, answer: HttpAnswer): void {
  const [, domain = '', uri = ''] = /^\w+:\/\/([^/]*)(.*)/.exec(maskSecrets(url)) ?? [];
  // Its own answer is nothing that it could report.
  if (uri.endsWith(useSubmitErrorReportEndpoint.endpoint.route.path)) return;
  void useSubmitErrorReportEndpoint.execute({
    body: {
      originalRequestDomain: domain,
      originalRequestUri: uri,
      originalRequestMethod: method,
      originalRequestHeaders: JSON.stringify(maskSecrets(headers)),
      originalRequestBody: typeof body === 'string' ? maskSecrets(body) : '',
      originalResponse: maskSecrets(answer.text),
      originalResponseCode: answer.statusCode,
    },
  });
}
