import { z } from 'zod';
import { getWebsiteBaseUrl } from '@/core/api/apiConfiguration';
import { getAppLinkPath, hasAppScheme } from '@/core/util/appLinking';

/** What the screens that it opens are told: where the customer came from. */
export const getLinkSource = (link: URL): 'deep-link' | 'universal-link' => (hasAppScheme(link) ? 'deep-link' : 'universal-link');

/** The app's own scheme, as which a browser's addresses come too, stands for the website. */
export const getWebsiteAddress = (link: URL): string =>
  hasAppScheme(link) ? `${getWebsiteBaseUrl()}${getAppLinkPath(link)}${link.search}` : link.href;

/** Of "/pies/abc" it is "abc"; nothing of "/pies". */
export const getLinkTarget = (link: URL): string | undefined => getAppLinkPath(link)?.split('/').filter(Boolean).slice(1).at(-1);

/** The parameters, as the schema allows them; nothing else of a link is believed. */
export const readLinkParams = <Shape extends z.ZodRawShape>(link: URL, shape: Shape): z.output<z.ZodObject<Shape>> | undefined =>
  z.object(shape).safeParse(Object.fromEntries(link.searchParams)).data;

/** An unescaped plus sign reads as a space, which no token has. */
export const LinkTokenSchema = z
  .string()
  .min(1)
  .transform((token) => token.replaceAll(' ', '+'));

/** A whole number, as ids are. */
export const LinkIdSchema = z
  .string()
  .regex(/^\d{1,15}$/)
  .transform(Number);
