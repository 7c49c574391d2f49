import { walkWaysOf } from './support/every-way';

walkWaysOf(['Services', 'Getting started', 'Help']);
