export { FpsEddaAPIService } from './fps-edda-api-service';
export { requestFor } from './instruction-request';
export {
  type Instruction,
  type InstructionDetails,
  isCollected,
  isMeant,
  isReference,
  isSetUpAlready,
  type Merchant,
  never,
  noEntries,
  type SourceAccount,
} from './instructions';
