import { notBuilt } from '@/core/util/notBuilt';

type CreatePieFlowOptions = {
  mode?: 'copy-institutional-pie' | 'create-custom-pie' | 'choose-pie-type' | 'start-investing-with-pies';
  sourceUI?: string;
  initialTickers?: readonly string[];
  institutionalPieGroup?: { id: number; selectedPieId: number };
  initialTab?: 'institutional' | 'custom';
};

/** `open` answers whether the flow has started. */
export const useOpenCreatePie = (_options?: CreatePieFlowOptions) => ({
  open: async (_more?: CreatePieFlowOptions): Promise<boolean> => notBuilt('making a pie', false),
});
