import { AddOrCancelFacorites, GetLifeDecorateInfo } from '@/platform/LifeDecorate.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'

/**
 * Makes a case a favourite, or no longer one. Each request turns the mark round, which may have changed since it was
 * seen: one that went the other way is sent again, and one without an answer is looked up.
 */
export async function setFavourite(Id: string, wanted: boolean) {
  const turn = () =>
    verifyIfLost(AddOrCancelFacorites({ Id, Source: 1 }), async () => {
      const { BizData } = await GetLifeDecorateInfo({ Id, Source: 1 })
      return BizData && BizData.IsFacorites === wanted
    })
  const reply = await turn()
  const isOther = reply.Result && reply.State && (Number(reply.State) === 1) !== wanted
  return isOther ? turn() : reply
}
