import { z } from 'zod';
import type { Translate } from '@/core/l10n/translate';
import { Predicates } from '@/core/util/predicates';

const LONGEST = 128;

// As a refinement the greatest length doesn't stop who types: they see what is wrong.
const createRule = (isValid: (text: string) => boolean) => (translate: Translate) =>
  z
    .string()
    .trim()
    .min(2, translate('Error.tooShort'))
    .refine((text) => text.length <= LONGEST && isValid(text), translate('Error.invalid'));

export const getNameRule = createRule(Predicates.name);
export const getRegistrationNumberRule = createRule(Predicates.isNumeric);
