import { countriesOf } from '@/presentation';
import { useVizezShallow } from '@/workspace';

export function useLineCountries(): string[] {
  return useVizezShallow(countriesOf);
}
