import type { FunctionComponent } from 'react';
import type { CellRendererProps } from 'react-native';

/** For a long list whose rows change places. A phone tells by itself where each has moved to. */
export const ListCell: FunctionComponent<CellRendererProps<unknown>> | undefined = undefined;
