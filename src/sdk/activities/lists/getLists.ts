import type { SdkTools } from '~/sdk/config/tools';
import type { ListContainer } from '~/sdk/model/lists';
import { getListsResponseToMap } from '~/sdk/model/listTransform';
import { type Fields, isRecord, optional } from '~/sdk/model/typeGuards';
import { API } from '~/sdk/services/api';
import { fetchListsV2Complete } from '~/sdk/state/listActions';
import type { Dispatch } from '../activity';
import { activityLifeCycle, additionalBIParam, contextHeader, customBIMetrics, eventName } from '../commonFields';
import { toNamedFields, type ValuesOf } from '../fields';
import { ReadActivity } from '../items/reads/readActivity';
import { LIST_OPERATIONS } from './listWriteBase';

const fields = [
  eventName,
  contextHeader,
  additionalBIParam,
  customBIMetrics,
  ['requestBody', optional(isRecord)],
  activityLifeCycle,
] as const;

/** Reads the headers of all lists. Cached items stay. */
export class GetListsV2Activity extends ReadActivity<ReadonlyMap<string, ListContainer>> {
  static getFields = () => fields;
  readonly requestBody: Fields | undefined;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof fields>) {
    const given = toNamedFields(values, fields);
    super(tools, { className: 'GetListsV2Activity', operation: LIST_OPERATIONS.GET, service: 'v2' }, given);
    this.requestBody = given.requestBody ?? undefined;
  }

  async remoteEffect() {
    const service = await this.tools.services.v2();
    return getListsResponseToMap(
      await service.getLists(this.tools.kova.start(API.GET_LISTS), this.contextHeader, this.requestBody),
    );
  }

  async commit(lists: ReadonlyMap<string, ListContainer>, dispatch: Dispatch) {
    dispatch(fetchListsV2Complete(lists));
    return lists;
  }
}
