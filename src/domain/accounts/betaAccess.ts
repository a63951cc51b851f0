/** The plan of every account during the beta. */
export const betaAccess = {
  name: 'Free beta',
  monthlyAmount: 0,
  setupAmount: 0,
  currency: 'USD',
  usageBilling: 'unmetered',
  paymentMethodRequired: false,
  /** The operator of the service pays the carriers and other providers. */
  providerCostPayer: 'operator',
} as const;
