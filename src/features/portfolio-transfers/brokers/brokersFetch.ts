import { useGetPortfolioTransferBrokers } from '../incomingTransferEndpoints';

/** Says whether the list is there; what went wrong has been told. */
export const useGetPortfolioTransferBrokersWithValidation = () => ({
  isLoading: useGetPortfolioTransferBrokers.useIsLoading({}),
  async executeFetch(): Promise<boolean> {
    const result = await useGetPortfolioTransferBrokers.execute({});
    if (!result.ok) result.error.handle();
    return result.ok;
  },
});
