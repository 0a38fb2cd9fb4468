import { EmptyObject } from '@/core/util/empty';
import { notBuilt } from '@/core/util/notBuilt';
import type { CellOverrides } from './buildLayout';

export const useCellOverrides = (): Readonly<Record<string, CellOverrides | undefined>> =>
  notBuilt("the customer's own cell sizes", EmptyObject);
