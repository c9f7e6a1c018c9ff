/** Treatments that hosts still pass to `setupSdkTrivexConfig`, although nothing reads them any more. */
export type TrivexConfigData = { isListSdkV2Enabled?: boolean };

export class SDKTrivexConfig {
  private trivexConfigData: TrivexConfigData = {};

  getData = () => this.trivexConfigData;

  addData(record: TrivexConfigData): TrivexConfigData {
    this.trivexConfigData = { ...this.trivexConfigData, ...record };
    return this.trivexConfigData;
  }
}
