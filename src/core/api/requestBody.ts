import { z } from 'zod';
import { maskSecrets } from '@/core/util/maskSecrets';
import { getMimeType } from '@/core/util/mimeType';
import { Base64RegExp } from '@/core/util/text';
import { decodeUrlPart } from '@/core/util/urls';
import { readFormFile } from '@/platform/formFile';
import type { EndpointRequest } from './endpointTypes';

/** A leaf of a multipart payload. A file is the URI of one or a base64 data URI. */
export type FormDataBaseValue = { type: 'string' | 'file'; value: string };

export const FormDataFile = () => z.object({ type: z.literal('file'), value: z.string() });

export function isFormDataBaseValue(value: unknown): value is FormDataBaseValue {
  const { type, value: content } = (value ?? {}) as Partial<FormDataBaseValue>;
  return typeof type === 'string' && typeof content === 'string';
}

/** As "name=value&…". A list repeats its name; what is absent isn't sent. */
export function getQueryString(fields: Record<string, unknown>): string {
  const pairs: string[] = [];
  for (const name in fields) {
    const value = fields[name];
    for (const each of Array.isArray(value) ? value : [value]) {
      if (each !== undefined && each !== null) pairs.push(`${encodeURIComponent(name)}=${encodeURIComponent(String(each))}`);
    }
  }
  return pairs.join('&');
}

/** Only forms with files take time: everything else is sent in the same turn in which it was asked for. */
export function createBodyFromPayload({
  formUrlEncoded,
  body,
  multipartFormData,
  headers,
}: EndpointRequest): string | undefined | Promise<FormData> {
  if (formUrlEncoded) return getQueryString(formUrlEncoded);
  if (body) return typeof body === 'string' && headers?.['Content-Type'] === 'text/plain' ? body : JSON.stringify(body);
  return multipartFormData && createForm(multipartFormData);
}

async function createForm(fields: Record<string, unknown>): Promise<FormData> {
  const form = new FormData();
  for (const name in fields) await appendToMultipartFormData(form, name, fields[name]);
  return form;
}

export async function appendToMultipartFormData(form: FormData, key: string, value: unknown): Promise<void> {
  if (isFormDataBaseValue(value)) {
    if (value.type === 'file') form.append(key, await readFile(key, value.value));
    else form.append(key, value.value);
  } else if (Array.isArray(value)) {
    for (const [index, entry] of value.entries()) await appendToMultipartFormData(form, `${key}[${index}]`, entry);
  } else if (typeof value === 'object' && value !== null) {
    for (const [name, field] of Object.entries(value)) await appendToMultipartFormData(form, `${key}.${name}`, field);
  } else if (value !== undefined && value !== null) {
    form.append(key, String(value));
  }
}

async function readFile(key: string, uri: string): Promise<Blob> {
  const mimeType = getMimeType(uri);
  const hasOwnType = /^(?:content|blob):/.test(uri);
  if (!mimeType && !hasOwnType)
    throw new Error(`[appendToFormData() key: ${key}] Could not extract mime type from uri: ${maskSecrets(uri)}`);
  if (!hasOwnType && !uri.startsWith('file:/') && !Base64RegExp.test(uri)) throw new Error(`No file for "${key}": ${maskSecrets(uri)}`);
  const getName = (type: string) =>
    uri.startsWith('file:/') ? decodeUrlPart(uri.slice(uri.lastIndexOf('/') + 1)) : `${key}.${type.split('/')[1] ?? 'file'}`;
  return readFormFile(uri, getName, mimeType);
}
