import { createAction } from '@reduxjs/toolkit';

// For the workflow of the open ticket, which ends them with it.

export const reviewCryptoOrder = createAction('cryptoTrade/reviewOrder');
export const createCryptoOrder = createAction('cryptoTrade/createOrder');
