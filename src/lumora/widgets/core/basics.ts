import { Button } from '../../primitives/button/button';
import { AriaAttributes } from '../../primitives/core/aria';
import { ActionClick } from '../../primitives/directives/action-click';
import { Icon } from '../../primitives/icon/icon';
import { Image } from '../../primitives/image/image';
import { Label } from '../../primitives/label/label';
import { Link } from '../../primitives/link/link';
import { FromRecord } from './button-record';
import { Shows } from './shows';
import { Taps } from './taps';

/** What nearly every widget's template needs. */
export const basics = [
  ActionClick,
  AriaAttributes,
  Button,
  FromRecord,
  Icon,
  Image,
  Label,
  Link,
  Shows,
  Taps,
] as const;
