import { useCallback } from 'react';
import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { getPlugTextKeys } from './plugs/plugContents';

type Values = Readonly<Record<string, unknown>> | undefined;

export const plugTranslate = (key: string, params?: Values): string => translate(getPlugTextKeys(key), formatServiceValues(params)) ?? '';

/** A new function whenever the language or its texts change. */
export function usePlugTranslate(): typeof plugTranslate {
  const translateNow = useTranslate();
  return useCallback((key, params) => translateNow(getPlugTextKeys(key), formatServiceValues(params)) ?? '', [translateNow]);
}
