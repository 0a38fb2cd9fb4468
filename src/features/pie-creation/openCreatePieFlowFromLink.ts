import { notBuilt } from '@/core/util/notBuilt';

type Options = {
  mode: 'copy-institutional-pie';
  institutionalPieGroup: { id: number; selectedPieId: number };
  sourceUI: string;
};

export const openCreatePieFlowFromLink = (_options: Options): Promise<void> => notBuilt('making a pie', Promise.resolve());
